namespace Lumavale.Outside.Embedded;

/// <summary>One operation that is being carried out, for a player whose session has been checked.</summary>
sealed class Request(Transaction backend, Fields body, Uri address, string playerId)
{
    const int RememberedAnswers = 500;

    PlayerState? player;

    public Transaction Backend => backend;
    public Database Database => backend.Database;
    public Fields Body => body;
    public Uri Address => address;
    /// <summary>Stays known until the session ends, even if the player is deleted; <see cref="Player"/> then refuses.</summary>
    public string PlayerId => playerId;

    /// <summary>The player who sent the request. Changes are saved when the request ends.</summary>
    public PlayerState Player => player ??= new PlayerState(backend, backend.Players.Load(playerId));

    /// <summary>Does the work once for each request id. A repeated request gets the first answer, even if its other fields differ.</summary>
    public JsonNode Once(Func<JsonNode> work)
    {
        string id = body.Object("CustomTags").Name("RequestId");
        if (Database.Text("SELECT answer FROM answers WHERE player = $1 AND request = $2", playerId, id) is { } first) return JsonNode.Parse(first)!;
        var answer = work();
        Database.Run("INSERT INTO answers (player, request, answer) VALUES ($1, $2, $3)", playerId, id, answer.ToJsonString());
        return answer;
    }

    public void Finish() => player?.Save();

    /// <summary>Keeps only the latest answers. A request is repeated soon or never, so a few hundred are plenty.</summary>
    public static void ForgetOldAnswers(Database database, string playerId) => database.Run(
        "DELETE FROM answers WHERE player = $1 AND number <= (SELECT number FROM answers WHERE player = $1 ORDER BY number DESC LIMIT 1 OFFSET $2)",
        playerId, RememberedAnswers);
}

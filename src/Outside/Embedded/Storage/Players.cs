using System.Text.Json;
using System.Text.Json.Serialization;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>The players, each one JSON document, and the logins that lead to them. A login is as good as a password, so only its hash is stored.</summary>
sealed partial class Players(Transaction backend)
{
    public const string CustomLogin = "custom", SocialLogin = "facebook";

    Database Database => backend.Database;

    public Player Load(string id)
    {
        string document = Database.Text("SELECT document FROM players WHERE id = $1", id) ?? throw NoAccount();
        try { return JsonSerializer.Deserialize(document, Documents.Default.Player) ?? throw new JsonException(); }
        catch (JsonException) { throw Refusal.Damaged($"the player {id} can't be read"); }
    }

    /// <summary>Writes nothing when nothing has changed.</summary>
    public void Save(Player player) =>
        Database.Run(
            "UPDATE players SET document = $2 WHERE id = $1 AND document IS NOT $2", player.Id, JsonSerializer.Serialize(player, Documents.Default.Player));

    public (Player Player, bool IsNew) LogIn(string kind, string login, bool mayCreate)
    {
        if (OwnerOf(kind, login) is { } id) return (Load(id), false);
        if (!mayCreate) throw NoAccount();
        if (login == backend.DeviceLogin && LastOfADevice() is { } last)
        {
            // The file comes from another machine, or this machine's id has changed: the player who played last goes on.
            var found = Load(last);
            Link(found, kind, login);
            return (found, false);
        }
        long number = Database.Number("INSERT INTO players DEFAULT VALUES RETURNING number")!.Value;
        var player = new Player
        {
            Id = Transaction.IdOf($"player {backend.Seed} {number}"),
            Created = backend.Now,
            Balances = new(backend.Title.StartingBalances),
        };
        Database.Run("UPDATE players SET id = $1 WHERE number = $2", player.Id, number);
        Link(player, kind, login);
        Save(player);
        return (player, true);
    }

    public string? OwnerOf(string kind, string login) => Database.Text("SELECT player FROM logins WHERE kind = $1 AND hash = $2", kind, Sessions.Hash(login));

    public void Link(Player player, string kind, string login)
    {
        Database.Run("INSERT INTO logins VALUES ($1, $2, $3)", kind, Sessions.Hash(login), player.Id);
        if (kind == SocialLogin) player.FacebookId = login;
    }

    public void Unlink(Player player, string kind, string? login)
    {
        if (login == null || Database.Run("DELETE FROM logins WHERE kind = $1 AND hash = $2 AND player = $3", kind, Sessions.Hash(login), player.Id) == 0)
            throw new Refusal(PlayFabErrorCode.AccountNotLinked, "The player has no such login");
        if (kind == SocialLogin) player.FacebookId = null;
    }

    /// <summary>Deletes what is stored outside the player's document.</summary>
    public void DeleteScoresAndFiles(string id) => Database.Run("DELETE FROM scores WHERE player = $1; DELETE FROM files WHERE player = $1", id);

    /// <summary>Sessions are left to expire, so that a repeated request for the deletion still gets its answer. The answer is stored after this.</summary>
    public void Delete(string id)
    {
        DeleteScoresAndFiles(id);
        Database.Run("DELETE FROM players WHERE id = $1; DELETE FROM logins WHERE player = $1; DELETE FROM answers WHERE player = $1", id);
    }

    string? LastOfADevice() => Database.Text(
        """
        SELECT player FROM logins JOIN players ON players.id = logins.player WHERE kind = $1
        ORDER BY (SELECT max(expires) FROM sessions WHERE sessions.player = logins.player) DESC, number LIMIT 1
        """, CustomLogin);

    static Refusal NoAccount() => new(PlayFabErrorCode.AccountNotFound, "There is no such player");

    [JsonSourceGenerationOptions(DefaultIgnoreCondition = JsonIgnoreCondition.WhenWritingNull)]
    [JsonSerializable(typeof(Player))]
    sealed partial class Documents : JsonSerializerContext;
}

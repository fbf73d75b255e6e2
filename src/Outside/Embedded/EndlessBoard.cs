using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>
/// One week of the endless mode's leaderboard: the players of this machine among invented rivals. Rivals aren't stored; the week's number and the time decide
/// their scores, which only grow, and stop when the week is over.
/// </summary>
sealed class EndlessBoard(Transaction backend, int version)
{
    public const string Statistic = "EndlessScore";

    const int WeeksKept = 8, WeeksOfACentury = 5200, SittingsOfARival = 16;

    static readonly DateTime firstMonday = new(2024, 8, 5, 0, 0, 0, DateTimeKind.Utc);
    static readonly TimeSpan week = TimeSpan.FromDays(7);

    public DateTime End => firstMonday + week * (version + 1);

    /// <summary>True until the week is over; also before it begins, which only happens when a clock was set back.</summary>
    public bool IsRunning => version >= VersionAt(backend.Now);

    /// <summary>False for a week that is long over, and for a number from outside that is no week's.</summary>
    public bool IsShown => version is >= 0 and < WeeksOfACentury && VersionAt(backend.Now) - version <= WeeksKept;

    public static int VersionAt(DateTime time) => Math.Max(0, (int)((time - firstMonday) / week));

    public static void Enter(Database database, int version, string playerId, int score) =>
        database.Run("INSERT OR REPLACE INTO scores VALUES ($1, $2, $3)", version, playerId, score);

    /// <summary>
    /// All entries, the best first. In a tie the asking player comes first, as on the game's own board: the place shown there is the place that is paid.
    /// </summary>
    /// <param name="evenWithoutScore">True to list the asking player also when they have no score.</param>
    public List<PlayerLeaderboardEntry> Ranking(Player asking, bool evenWithoutScore)
    {
        var scores = backend.Database.Rows(
            row => (Id: row.GetString(0), Score: row.GetInt32(1)), "SELECT player, score FROM scores WHERE version = $1", version);
        if (evenWithoutScore && !scores.Exists(entry => entry.Id == asking.Id)) scores.Add((asking.Id, 0));
        var players = from entry in scores
                      let player = backend.Players.Load(entry.Id)
                      select Entry(player.Id, player.DisplayName, player.Statistics.GetValueOrDefault(PlayerState.AvatarStatistic)?.Value ?? 0, entry.Score);
        var ranking = Rivals().Concat(players).OrderByDescending(entry => entry.StatValue).ThenByDescending(entry => entry.PlayFabId == asking.Id);
        return [.. ranking.Select((entry, position) => entry with { Position = position })];
    }

    IEnumerable<PlayerLeaderboardEntry> Rivals()
    {
        var rivals = backend.Title.Rivals;
        var chance = new Random(version);
        double passed = IsRunning ? 1 - (End - backend.Now) / week : 1;
        string[] names = [.. rivals.Names];
        chance.Shuffle(names);
        foreach (var (rank, name) in names.Take(rivals.Count).Index())
        {
            double final = rivals.BestScore * Math.Pow(rivals.Falloff, rank) * (0.9 + 0.2 * chance.NextDouble());
            // The first sitting falls into the week's first hours, so that nobody finds an empty board.
            int played = Enumerable.Range(0, SittingsOfARival).Count(sitting => chance.NextDouble() * (sitting == 0 ? 0.05 : 1) <= passed);
            // The game keeps both in one number.
            int avatar = chance.Next(rivals.Characters) << 8 | chance.Next(rivals.Frames);
            yield return Entry(Transaction.IdOf($"rival {name}"), name, avatar, (int)Math.Ceiling(final * played / SittingsOfARival));
        }
    }

    PlayerLeaderboardEntry Entry(string id, string? name, int avatar, int score) => new()
    {
        PlayFabId = id,
        DisplayName = name,
        StatValue = score,
        Profile = new PlayerProfile
        {
            PlayerId = id,
            DisplayName = name,
            Statistics = [new(PlayerState.AvatarStatistic, avatar, 0), new(Statistic, score, version)],
        },
    };
}

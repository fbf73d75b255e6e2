using Lumavale.Backend;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Meta;

// Reads the leaderboard. If several reads overlap, the last one to end counts.
public sealed partial class EndlessModeService
{
    const int ShownPlaces = 20;

    /// <summary>Added to the leaderboard's reset to get the period's end. By then the backend has surely closed the period, and can grant the prize.</summary>
    static readonly TimeSpan eventEndBuffer = TimeSpan.FromMinutes(6);

    /// <summary>Raised with the version that was read.</summary>
    public event Action<int>? OnLeaderboardRefreshed;

    /// <summary>The best players, as they were last read.</summary>
    public List<PlayerLeaderboardEntry> CachedLeaderboard { get; private set; } = [];

    /// <summary>The player's place, from 0; -1 while it is not known.</summary>
    public int LeaderboardPlacement { get; private set; } = -1;

    public int LeaderboardScore => ServerService.User.LoadedStatistics?.GetValueOrDefault(StatisticKeys.EndlessScore)?.Value ?? 0;

    /// <summary>True from the start of a refresh until one has succeeded.</summary>
    public bool LeaderboardIsRefreshing { get; private set; }

    /// <summary>True when the backend no longer has the period that the player has joined.</summary>
    public bool FailedLeaderboard { get; private set; }

    public DateTime EventEndTime { get; private set; }

    public async Task FetchUserLeaderboardData()
    {
        eventOver = false;
        FailedLeaderboard = false;
        var running = Top(null);
        if (!IsEndlessModeUnlocked)
        {
            TakeEndTime(await running);
            return;
        }
        int version = CurrentCachedStatVersion;
        var around = AroundPlayer(version);
        var top = Top(version);
        await Task.WhenAll(running, around, top);
        if (await around is not { } own || await top is not { } best)
        {
            FailedLeaderboard = true;
            eventOver = true;
            return;
        }
        TakeEndTime(own);
        TakePlacement(own);
        CachedLeaderboard = best.Leaderboard;
        eventOver = (await running)?.Version != version;
    }

    /// <param name="version"><see cref="NoVersion"/> reads the player's period or, if there is none, only the end of the running period.</param>
    public async Task RefreshLeaderboard(int version = NoVersion)
    {
        LeaderboardIsRefreshing = true;
        if (version == NoVersion) version = CurrentCachedStatVersion;
        var top = Top(version == NoVersion ? null : version);
        if (version != NoVersion)
        {
            var around = AroundPlayer(version);
            await Task.WhenAll(around, top);
            if (await around is not { } own) return;
            TakePlacement(own);
        }
        if (await top is not { } best)
        {
            FailedLeaderboard = true;
            return;
        }
        TakeEndTime(best);
        CachedLeaderboard = best.Leaderboard;
        LeaderboardIsRefreshing = false;
        OnLeaderboardRefreshed?.Invoke(best.Version);
    }

    public async Task TryRefreshLeaderboard()
    {
        try { await RefreshLeaderboard(); }
        catch (Exception error) { EngineLog.Exception(error, "Refreshing the endless leaderboard"); }
    }

    /// <summary>The player's place in the period of this version, from 0; -1 if the backend no longer has that period.</summary>
    public async Task<int> GetVersionRank(int version) =>
        await AroundPlayer(version) is { Leaderboard: [var entry, ..] } && entry.PlayFabId == ServerService.User.UserData.UserMasterId ? entry.Position : -1;

    void TakePlacement(GetLeaderboardResult around) => LeaderboardPlacement = around.Leaderboard.FirstOrDefault()?.Position ?? -1;

    void TakeEndTime(GetLeaderboardResult? board)
    {
        var reset = board?.NextReset ?? throw new InvalidOperationException("No reset period set for endless mode leaderboard");
        if (!debugClaim) EventEndTime = reset + eventEndBuffer;
    }

    static Task<GetLeaderboardResult?> Top(int? version) => Ask(client => client.GetLeaderboard(
        StatisticKeys.EndlessScore, version == null ? 1 : ShownPlaces, version,
        shown: new ProfileConstraints { ShowStatistics = true, ShowDisplayName = true }));

    static Task<GetLeaderboardResult?> AroundPlayer(int version) =>
        Ask(client => client.GetLeaderboardAroundPlayer(StatisticKeys.EndlessScore, maxResultsCount: 1, version));

    /// <summary>Null for a version that the backend no longer has.</summary>
    static Task<GetLeaderboardResult?> Ask(Func<PlayFabClient, Task<PlayFabResult<GetLeaderboardResult>>> query) =>
        ((PlayFabServerAdapter)ServerService.Server).Authenticated(async () =>
        {
            var answer = await query(PlayFabServerAdapter.ClientAPI);
            return answer.Error?.Error == PlayFabErrorCode.LeaderboardVersionNotAvailable
                ? null
                : PlayFabServerAdapter.VerifyPlayFabError(answer, logError: false);
        });
}

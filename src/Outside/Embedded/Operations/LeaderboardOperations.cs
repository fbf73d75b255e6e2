using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>Reads the endless mode's leaderboard, the only one that the backend keeps.</summary>
static class LeaderboardOperations
{
    const int MostEntries = 100;

    [Operation]
    static JsonNode? GetLeaderboard(Request request) => Read(request, evenWithoutScore: false, (_, _) => request.Body.Amount("StartPosition"));

    [Operation]
    static JsonNode? GetLeaderboardAroundPlayer(Request request) =>
        Read(request, evenWithoutScore: true, (ranking, count) => ranking.FindIndex(entry => entry.PlayFabId == request.PlayerId) - count / 2);

    static JsonNode? Read(Request request, bool evenWithoutScore, Func<List<PlayerLeaderboardEntry>, int, int> findFirst)
    {
        if (request.Body.Name("StatisticName") != EndlessBoard.Statistic) throw new Refusal("The statistic has no leaderboard");
        int version = request.Body.Number("Version", EndlessBoard.VersionAt(request.Backend.Now));
        var board = new EndlessBoard(request.Backend, version);
        if (!board.IsShown) throw new Refusal(PlayFabErrorCode.LeaderboardVersionNotAvailable, $"There is no version {version} of the leaderboard");
        var ranking = board.Ranking(request.Player.Stored, evenWithoutScore);
        int count = Math.Min(request.Body.Amount("MaxResultsCount"), MostEntries);
        return PlayFabJson.Write(new GetLeaderboardResult
        {
            Leaderboard = [.. ranking.Skip(findFirst(ranking, count)).Take(count)],
            Version = version,
            NextReset = board.End,
        });
    }
}

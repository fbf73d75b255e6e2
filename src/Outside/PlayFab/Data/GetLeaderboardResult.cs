/*
 * Holds leaderboard rows with the board's version; NextReset is null when no reset is given.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record GetLeaderboardResult
{
    public List<PlayerLeaderboardEntry> Leaderboard { get; set; } = [];
    public int Version { get; set; }
    public DateTime? NextReset { get; set; }
}

namespace Lumavale.Events;

/// <summary>Remembers the player's weekly rank as it was last shown, for as long as that week's leaderboard lasts.</summary>
public sealed class DailyRushRankChangeDetector(SegmentedDailyRushLeaderboardData leaderboard)
{
    int lastRank = leaderboard.CurrentRank, lastRankVersion = leaderboard.GetLeaderboardVisibleVersion();

    /// <summary>The rank that was last shown; -1 when it was shown in another week.</summary>
    public int LastRank
    {
        get => lastRankVersion == leaderboard.GetLeaderboardVisibleVersion() ? lastRank : -1;
        set
        {
            lastRank = value;
            lastRankVersion = leaderboard.GetLeaderboardVisibleVersion();
        }
    }
}

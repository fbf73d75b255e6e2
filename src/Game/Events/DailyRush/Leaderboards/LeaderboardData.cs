using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>A leaderboard at one moment, the best first. A rank is an index of it.</summary>
public sealed record LeaderboardData(List<LeaderboardEntry> entries)
{
    public int PlayerRank => entries.FindIndex(entry => entry.isPlayer);
}

/// <param name="fakePlayerID">A rival's number.</param>
public sealed record LeaderboardEntry(bool isPlayer, int statisticValue, int fakePlayerID = 0);

/// <summary>What a rank wins when its leaderboard ends.</summary>
public sealed class LeaderboardReward
{
    public RewardData reward = new();
    public int placement;
}

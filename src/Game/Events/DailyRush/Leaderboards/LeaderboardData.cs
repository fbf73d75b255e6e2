using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>The standings at one moment, the best player first. A rank is an index of <see cref="entries"/>, from 0.</summary>
public sealed record LeaderboardData(List<LeaderboardEntry> entries)
{
    public int PlayerRank => entries.FindIndex(entry => entry.isPlayer);
}

/// <param name="fakePlayerID">A rival's number.</param>
public sealed record LeaderboardEntry(bool isPlayer, int statisticValue, int fakePlayerID = 0);

/// <summary>What the rank <see cref="placement"/> wins when its leaderboard ends.</summary>
public sealed class LeaderboardReward
{
    public RewardData reward = new();
    public int placement;
}

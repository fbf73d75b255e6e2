using System.Text.Json.Serialization;
using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>Where the player stands on the day's ladder and on the two leaderboards. Only the backend adds to a leaderboard.</summary>
public sealed class DailyRushPlayerData : EventPlayerData, DailyRushClaim.IDailyRushEventData
{
    /// <summary>Number of tiers passed, which is also the index of the current one.</summary>
    public int ClaimedTiers { get; set; }

    /// <summary>Index of the set of the day before, and of this day's; -1 for none.</summary>
    public int LastSetID = -1, SetID = -1;

    // The weekly leaderboard, then the monthly one. A version is a period's number, or -1 for none; "previous" is the one closed last.
    // The average levels are the player's levels per day at the time of joining.
    public int CurrentLeaderboardPoints { get; set; }
    public int CurrentActiveLeaderboardVersion { get; set; } = -1;
    public int PreviousLeaderboardVersion { get; set; } = -1;
    public float LeaderboardAverageLevels { get; set; } = 10;

    public int CurrentMonthlyLeaderboardPoints { get; set; }
    public int CurrentMonthlyActiveLeaderboardVersion { get; set; } = -1;
    public int PreviousMonthlyLeaderboardVersion { get; set; } = -1;
    public float MonthlyLeaderboardAverageLevels { get; set; } = 10;

    public int GoalPoints { get; set; }

    /// <summary>Id of the goal.</summary>
    public string? CurrentGoal;

    [JsonConverter(typeof(GoalPlayerData.WithItsOwnFields))]
    public GoalPlayerData? CurrentGoalPlayerData;

    /// <summary>False for a player who began before there was a monthly leaderboard, until it is introduced.</summary>
    public bool SeenMonthlyFTUE;

    /// <summary>Claims that the backend has not paid yet. They are kept when their day ends.</summary>
    public List<DailyRushUnpaidClaim> UnpaidClaims = [];

    /// <summary>Points of the level that is being played: they count only if it is won.</summary>
    [JsonIgnore]
    public int TemporaryCounter;

    [JsonIgnore]
    public GoalPlayerData? PreviousGoalPlayerData;

    [JsonIgnore]
    public string? PreviousGoal;
}

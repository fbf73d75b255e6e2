/*
 * Gives the claim function its name and its message shapes, with no logic of its own. The request
 * carries the rewards and points together with the event's record as text in PlrData and the key
 * it belongs under. IDailyRushEventData lists the values of such a record, and
 * DailyRushServerEventData implements it with start values that remain for members a stored JSON
 * lacks.
 */
namespace Lumavale.Backend;

/// <summary>Claims the goals of the daily rush, adds their points to its contests, and stores the event's record in the same step.</summary>
public static class DailyRushClaim
{
    public const string FunctionName = "DailyRushClaim";

    public sealed class Request : AzureRequestCommon
    {
        public RewardData? Rewards;
        public int GainedPoints;
        public int UnlockedTier;
        public string PlrData = "";
        public string DailyRushDataKey = "";
        public bool IgnoreLeaderboard;
        public int ActiveLeaderboardVersion;
        /// <summary>
        /// A request that leaves this unset sends -1, distinct from version 0, whereas
        /// ActiveLeaderboardVersion falls back to 0.
        /// </summary>
        public int ActiveMonthlyLeaderboardVersion = -1;
    }

    public sealed class Response : AzureResponseCommon;

    public interface IDailyRushEventData
    {
        int GoalPoints { get; set; }
        int ClaimedTiers { get; set; }
        int PreviousLeaderboardVersion { get; set; }
        int CurrentActiveLeaderboardVersion { get; set; }
        int CurrentLeaderboardPoints { get; set; }
        float LeaderboardAverageLevels { get; set; }
        int PreviousMonthlyLeaderboardVersion { get; set; }
        int CurrentMonthlyActiveLeaderboardVersion { get; set; }
        int CurrentMonthlyLeaderboardPoints { get; set; }
        float MonthlyLeaderboardAverageLevels { get; set; }
    }

    /// <summary>For a real backend. The game's own record is <c>DailyRushPlayerData</c>, which explains these values.</summary>
    public class DailyRushServerEventData : IDailyRushEventData
    {
        public int GoalPoints { get; set; }
        public int ClaimedTiers { get; set; }
        /// <summary>
        /// All four version members start at -1, so a new record differs from one that holds
        /// version 0.
        /// </summary>
        public int PreviousLeaderboardVersion { get; set; } = -1;
        public int CurrentActiveLeaderboardVersion { get; set; } = -1;
        public int CurrentLeaderboardPoints { get; set; }
        /// <summary>
        /// Starts at 10, not 0, in a new record, as the monthly average does.
        /// </summary>
        public float LeaderboardAverageLevels { get; set; } = 10;
        public int PreviousMonthlyLeaderboardVersion { get; set; } = -1;
        public int CurrentMonthlyActiveLeaderboardVersion { get; set; } = -1;
        public int CurrentMonthlyLeaderboardPoints { get; set; }
        public float MonthlyLeaderboardAverageLevels { get; set; } = 10;
    }
}

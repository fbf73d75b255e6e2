using Lumavale.Backend;

namespace Lumavale.Events;

/// <summary>
/// A leaderboard of the daily rush. It stores nothing: the player's points lie in the event's record, and each rival's score follows from the period,
/// the rival's number and the time. A version is the number of a period; the player joins one with the first goal, and stays in it until it is claimed.
/// </summary>
public abstract class BaseDailyRushLeaderboardData
{
    protected const int NoVersion = -1;

    const int FirstVersion = 14;
    static readonly DateTime leaderboard14StartDate = new(2024, 8, 5, 0, 0, 0, DateTimeKind.Utc);

    public LeaderboardReward[] LeaderboardRewards = [];
    /// <summary>Number of rivals and the player together; on a monthly leaderboard, too.</summary>
    public int WeeklyLeaderboardPlayerCount = 20;
    /// <summary>For developers: true when the leaderboard counts as ended.</summary>
    public bool DebugEndLeaderboardFlag;

    public abstract int RepeatDays { get; }

    public abstract int CurrentStatisticValue { get; }

    public abstract int CurrentLeaderboardVersion { get; }

    /// <summary>The version that was closed last. It isn't shown again.</summary>
    public abstract int PreviousLeaderboardVersion { get; }

    /// <summary>The player's average of levels a day when they joined.</summary>
    public abstract float SavedAverageLevels { get; }

    /// <summary>The version that runs now, whether the player has joined it or not.</summary>
    public int CurrentActiveLeaderboardID => (Now - leaderboard14StartDate).Days / RepeatDays + FirstVersion;

    public float AverageLevelsPerDay => CurrentLeaderboardVersion == NoVersion ? ServerService.User.CoreData.AvgLevels : SavedAverageLevels;

    public bool LeaderboardHasReset => DebugEndLeaderboardFlag || (CurrentLeaderboardVersion != NoVersion && Now >= GetEventLeaderboardResetDate());

    /// <summary>The best is 0.</summary>
    public int CurrentRank => GenerateLeaderboard(AverageLevelsPerDay).PlayerRank;

    public bool WillGainReward => GetCurrentLeaderboardRewards() != null;

    protected static DailyRushPlayerData Record => DailyRushEventScriptable.Instance.TypedPlayerEventData;

    static DateTime Now => RealtimeEventService.CurrentUTCDateTimeInternal;

    /// <summary>The version that the player has joined, or else the one that runs now. If the player has already closed that version, it is the next one.</summary>
    public int GetLeaderboardVisibleVersion()
    {
        int version = CurrentLeaderboardVersion == NoVersion ? CurrentActiveLeaderboardID : CurrentLeaderboardVersion;
        return version == PreviousLeaderboardVersion ? version + 1 : version;
    }

    public DateTime GetEventLeaderboardResetDate() => leaderboard14StartDate.AddDays(RepeatDays * (GetLeaderboardVisibleVersion() + 1 - FirstVersion));

    /// <summary>Decides the rivals of the visible period. The numbers in this seed and the next are arbitrary.</summary>
    public int GetEventSeed() => GetLeaderboardVisibleVersion() * 1000 + 10000;

    /// <summary>Decides a rival's name and face.</summary>
    public int GetFakePlayerSeed(int bot, int? eventSeed = null) => Seeds.Combine(eventSeed ?? GetEventSeed(), bot * 1000 + 1000);

    /// <summary>The player wins every tie.</summary>
    public LeaderboardData GenerateLeaderboard(float average)
    {
        float hours = Math.Max(0, RepeatDays * 24 - (float)(GetEventLeaderboardResetDate() - Now).TotalHours);
        int seed = GetEventSeed();
        var rivals = Enumerable.Range(0, WeeklyLeaderboardPlayerCount - 1)
            .Select(bot => new LeaderboardEntry(isPlayer: false, GenerateBotScore(bot, seed, average, hours), bot));
        return new([.. rivals.Prepend(new(isPlayer: true, CurrentStatisticValue)).OrderByDescending(entry => entry.statisticValue)]);
    }

    public LeaderboardReward? GetCurrentLeaderboardRewards() => RewardOf(CurrentRank);

    public LeaderboardReward? RewardOf(int rank) => Array.Find(LeaderboardRewards, prize => prize.placement == rank);

    /// <summary>Tells analytics of a prize.</summary>
    public void ClaimTransaction(List<Reward> rewards) =>
        DailyRushEventScriptable.RecordGain("dailyRushLeaderboard", analytics => analytics.ProductFromRewardData(rewards), []);

    /// <param name="hours">Hours since the period began.</param>
    public abstract int GenerateBotScore(int bot, int eventSeed, float average, float hours);

    /// <summary>Closes the leaderboard without a reward.</summary>
    internal abstract void Close();

    protected int LastJoinedVersion => CurrentLeaderboardVersion == NoVersion ? PreviousLeaderboardVersion : CurrentLeaderboardVersion;
}

using System.Globalization;
using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.Events;

// What the daily rush tells analytics.
public sealed partial class DailyRushEventScriptable : IRealtimeEventAnalytics
{
    const string Nothing = "NULL";

    public string EventId => "dr";

    public bool IncludeAnalytics => IsUnlocked;

    public object? GetEventWallet(object? gainContext) => null;

    public Dictionary<string, int>? GetEventItems() => null;

    public object? GetEventSummary() => null;

    public object? GetEventTimers() => null;

    public Dictionary<string, object>? GetEventTuning() => null;

    public void SetupEventDataCustom(
        Dictionary<string, object> wallet, Dictionary<string, object> summary, Dictionary<string, object> items, Dictionary<string, object> timers,
        Dictionary<string, object> tuning, object? gainContext)
    {
        Describe("drw", "weekly_pts", leaderboardData);
        Describe("drm", "monthly_pts", monthlyLeaderboardData);

        void Describe(string key, string points, BaseDailyRushLeaderboardData board)
        {
            var end = board.GetEventLeaderboardResetDate();
            // Both summaries say "drw"; only their keys differ.
            summary[key] = new EventSummary($"drw_{board.GetLeaderboardVisibleVersion()}", board.CurrentRank);
            timers[key] = new EventTimers(end, end - Now, TimeSpan.Zero);
            wallet[key] = new EventWallet(points, board.CurrentStatisticValue, 0);
        }
    }

    public override void FillAnalytics(Dictionary<string, object?> parameters)
    {
        if (Record is not { EventIsActive: true } record) return;
        parameters.Offer("DailyRushQuestTimer", (record.EventEndDateTime - Now).ToString("g", CultureInfo.InvariantCulture));
        parameters.Offer("DailyRushTaskCategory", CurrentTier?.type.ToString() ?? Nothing);
        parameters.Offer("DailyRushTaskSubType", record.CurrentGoal ?? Nothing);
        parameters.Offer("DailyRushTaskSequence", record.ClaimedTiers);
        parameters.Offer("DailyRushTaskSetID", record.SetID);
        parameters.Offer("DailyRushTaskMetaData", record.CurrentGoalPlayerData?.MetaData ?? Nothing);
    }

    internal static void RecordGain(string name, Func<IQVAnalyticsService, AnalyticsProduct> received, Dictionary<string, object?> details)
    {
        if (Service.TryGet<IQVAnalyticsService>() is not { } analytics) return;
        details.Request(["DailyRushQuestTimer", .. AnalyticsParameterNames.EventBlocks]);
        analytics.RecordTransaction(name, name, isSink: false, TransactionKind.TRADE, received(analytics), new(), extraParameters: details);
    }

    /// <summary>Reports that a tier is passed, while it still is the record's current one.</summary>
    void RecordPassing(DailyRushSetItem tier)
    {
        bool isGoal = tier.goal != null;
        var details = new Dictionary<string, object?>
        {
            ["DailyRushPoints"] = isGoal ? tier.RewardedContestPoints : 0,
            ["DailyRushTaskCategory"] = $"{tier.type}",
            ["DailyRushTaskSubType"] = isGoal ? Record.CurrentGoal : $"{tier.type}",
            ["DailyRushTaskSequence"] = Record.ClaimedTiers,
            ["DailyRushTaskSetID"] = Record.SetID,
        };
        if (isGoal) details["DailyRushTaskMetaData"] = Record.CurrentGoalPlayerData?.MetaData ?? Nothing;
        RecordGain("dailyRushTask", analytics => isGoal
            ? analytics.ProductFromCurrency("DailyRushPoints", VirtualCurrencyKind.GRIND, tier.RewardedContestPoints)
            : analytics.ProductFromRewardData(tier.rewards), details);
    }
}

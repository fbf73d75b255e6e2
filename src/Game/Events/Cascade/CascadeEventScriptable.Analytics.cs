using Lumavale.Match3;
using Lumavale.Outside.Analytics;
using Lumavale.Services;

namespace Lumavale.Events;

// What the cascade tells analytics.
public sealed partial class CascadeEventScriptable
{
    const string RewardSource = "cascadeEventReward";

    public override void FillAnalytics(Dictionary<string, object?> parameters)
    {
        bool isActive = Record.EventIsActive;
        parameters.Offer("levelCascadePoints", LastLevelScoreCounter);
        parameters.Offer("totalCascadePoints", parameters.ReportedLevelResult() switch
        {
            null => isActive ? NewTotalScoreCounter : 0,
            AnalyticsParameterNames.match3Event.LevelResult.WON => NewTotalScoreCounter,
            // A level's points count only once it is won.
            _ => Record.EventPoints,
        });
        parameters.Offer("currentCascadeTimer", isActive ? (Record.EventEndDateTime - Now).ToString() : "");
        parameters.Offer("currentCascadeGoal", isActive ? GetNextReward().requiredPointsCumulative : 0);
        parameters.Offer("currentCascadeRewardStage", isActive ? Record.ClaimedTiers : -1);
        parameters.Offer("currentCascadeEventEndDate", Record.EventEndDate);
        parameters.Offer("currentCascadeGoalType", isActive ? Record.CascadeTarget.ToString() : "NONE");
    }

    /// <param name="stage">The tier's number, from 1.</param>
    static void ReportClaim(CascadeEventRewardTier tier, int stage)
    {
        if (Service.TryGet<IQVAnalyticsService>() is not { } analytics) return;
        var difficulty = Match3.LevelCompleteLevelData.Difficulty;
        var extra = new Dictionary<string, object?>().Request("currentCascadeGoal", "currentCascadeTimer", "currentCascadeGoalType");
        extra["match3LevelMultiplier"] = difficulty == Match3LevelDifficulty.unset ? -1 : LevelPoints.MultiplierOf(difficulty);
        extra.Request("levelCascadePoints", "totalCascadePoints", "currentCascadeEventEndDate");
        extra["currentCascadeRewardStage"] = stage;
        analytics.RecordTransaction(
            RewardSource, RewardSource, isSink: false, TransactionKind.SALE, analytics.ProductFromRewardData(tier.rewards), new(), extraParameters: extra);
    }
}

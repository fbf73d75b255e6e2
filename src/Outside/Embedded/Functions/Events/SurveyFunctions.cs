namespace Lumavale.Outside.Embedded;

/// <summary>The thanks for answering a survey.</summary>
static class SurveyFunctions
{
    [Function(IsCarried = true)]
    static void SurveyClaim(FunctionCall call)
    {
        if (!call.Arguments.Flag("HasClaimedReward")) call.GiveRewards("RewardData");
    }
}

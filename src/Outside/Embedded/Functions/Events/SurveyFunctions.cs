namespace Lumavale.Outside.Embedded;

/// <summary>The reward for answering a survey.</summary>
static class SurveyFunctions
{
    [Function(IsCarried = true)]
    static void SurveyClaim(FunctionCall call)
    {
        string version = call.Arguments.Text("SurveyVersion");
        if (!call.Arguments.Flag("HasClaimedReward") && (version == "" || call.Player.FirstTime("Survey", version))) call.GiveRewards("RewardData");
    }
}

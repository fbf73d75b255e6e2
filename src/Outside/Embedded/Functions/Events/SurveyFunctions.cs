namespace Lumavale.Outside.Embedded;

/// <summary>The reward for answering a survey.</summary>
static class SurveyFunctions
{
    [Function(IsCarried = true)]
    static void SurveyClaim(FunctionCall call)
    {
        string version = call.Arguments.Text("SurveyVersion");
        // Without a version, the claim can't be told from that of an earlier survey, and is paid.
        if (!call.Arguments.Flag("HasClaimedReward") && (version == "" || call.Player.FirstTime("Survey", version))) call.GiveRewards("RewardData");
    }
}

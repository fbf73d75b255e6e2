namespace Lumavale.Backend;

/// <summary>Claims the reward for a survey.</summary>
public static class SurveyClaim
{
    public const string FunctionName = "SurveyClaim";

    public sealed class Request() : CommonFunctionModel.Request(SurveyClaim.FunctionName)
    {
        public bool HasClaimedReward;
        public RewardData? RewardData;
        /// <summary>Each version is paid once.</summary>
        public string? SurveyVersion;
    }

    public sealed class Response : CommonFunctionModel.Response;
}

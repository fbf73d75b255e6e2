namespace Lumavale.Backend;

/// <summary>Claims the thanks for a survey.</summary>
public static class SurveyClaim
{
    public const string FunctionName = "SurveyClaim";

    public sealed class Request() : CommonFunctionModel.Request(SurveyClaim.FunctionName)
    {
        public bool HasClaimedReward;
        public RewardData? RewardData;
        /// <summary>Each is paid once.</summary>
        public string? SurveyVersion;
    }

    public sealed class Response : CommonFunctionModel.Response;
}

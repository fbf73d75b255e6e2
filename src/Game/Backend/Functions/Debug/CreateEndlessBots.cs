namespace Lumavale.Backend;

/// <summary>For developers: fills the endless leaderboard with rivals.</summary>
public static class CreateEndlessBots
{
    public const string FunctionName = "CreateEndlessBots";

    public sealed class Request : AzureRequestCommon
    {
        public int botCount;
    }

    public sealed class Response : AzureResponseCommon;
}

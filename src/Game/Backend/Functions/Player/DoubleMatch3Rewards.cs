namespace Lumavale.Backend;

/// <summary>Pays the coins of a level once more.</summary>
public static class DoubleMatch3Rewards
{
    public const string FunctionName = "DoubleMatch3Rewards";

    public sealed class Request : AzureRequestCommon
    {
        public int gainedCash;
    }

    public sealed class Response : AzureResponseCommon;
}

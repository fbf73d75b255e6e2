namespace Lumavale.Backend;

/// <summary>Pays for a full set of lives.</summary>
public static class RechargeLives
{
    public const string FunctionName = "RechargeLives";

    public sealed class Request : AzureRequestCommon
    {
        public int rechargeCost;
    }

    public sealed class Response : AzureResponseCommon;
}

namespace Lumavale.Backend;

/// <summary>For developers: jumps to the start of a wedding.</summary>
public static class SetCurrentWedding
{
    public const string FunctionName = "SetCurrentWedding";

    public sealed class Request : AzureRequestCommon
    {
        public int WeddingID;
    }

    public sealed class Response : AzureResponseCommon;
}

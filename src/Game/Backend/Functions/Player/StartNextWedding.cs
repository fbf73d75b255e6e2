namespace Lumavale.Backend;

/// <summary>Goes on to the next wedding, once the last task of this one is done.</summary>
public static class StartNextWedding
{
    public const string FunctionName = "StartNextWedding";

    public sealed class Request : AzureRequestCommon
    {
        public int FinalTaskID;
        public int CurrentWeddingID;
        public string? CurrentWeddingName;
    }

    public sealed class Response : AzureResponseCommon;
}

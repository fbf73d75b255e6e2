namespace Lumavale.Backend;

/// <summary>Pays a task of a wedding with stars, and grants its reward; the last one brings the wedding's gift too.</summary>
public static class CompleteTask
{
    public const string FunctionName = "CompleteTask";

    public sealed class Request : AzureRequestCommon
    {
        public int TaskID;
        public int WeddingID;
        public string? WeddingName;
        public int TaskCost;
        public int TaskCoinReward;
        public bool IsFinalTask;
        public int WeddingCompleteCoinReward;
        public string[] WeddingCompleteBoosterReward = [];
    }

    public sealed class Response : AzureResponseCommon;
}

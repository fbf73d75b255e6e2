/*
 * Names a backend call and shapes its messages; the request carries a cost and a level index, -1
 * until set.
 */
namespace Lumavale.Backend;

/// <summary>Pays for more moves.</summary>
public static class ContinueLevel
{
    public const string FunctionName = "ContinueLevel";

    public sealed class Request : AzureRequestCommon
    {
        public int continueCost;
        public int levelIndex = -1;
    }

    public sealed class Response : AzureResponseCommon;
}

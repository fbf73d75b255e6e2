/*
 * Names a backend call and shapes its messages; RevokeItemsAsync in PlayFabInventoryAdapter fills
 * the request with one entry for each item to be used.
 */
namespace Lumavale.Backend;

/// <summary>Takes uses from items that the player owns.</summary>
public static class ConsumeItems
{
    public const string FunctionName = "ConsumeItems";

    public sealed class Request : AzureRequestCommon
    {
        public ServerItemInventoryQuantity[] items = [];
    }

    public sealed class Response : AzureResponseCommon;

    public readonly record struct ServerItemInventoryQuantity(int Count, string InstanceID, string ItemID);
}

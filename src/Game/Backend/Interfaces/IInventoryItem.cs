using System.Text.Json.Nodes;

namespace Lumavale.Backend;

/// <summary>One item that the player owns, or one stack of them.</summary>
public interface IInventoryItem
{
    string ItemId { get; }
    string? ItemClass { get; }
    string ItemInstanceId { get; }
    int Count { get; set; }
    DateTime? Expires { get; }
    DateTime? CreationDate { get; }
    IReadOnlyDictionary<string, JsonNode?> CustomData { get; }
}

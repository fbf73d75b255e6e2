using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Lumavale.Backend;

/// <summary>What a function did to the player's belongings: new balances, granted or used items, and the instances that are gone.</summary>
public sealed class InventoryChanges
{
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public List<JsonObject?>? virtualCurrencyChanges;
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public List<JsonObject?>? itemChanges;
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public List<string>? removedItems;
}

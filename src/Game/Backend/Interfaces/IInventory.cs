namespace Lumavale.Backend;

/// <summary>What the player owned at one moment.</summary>
public interface IInventory
{
    IReadOnlyList<IInventoryItem> Items { get; }
    IReadOnlyDictionary<string, int> VirtualCurrency { get; }
}

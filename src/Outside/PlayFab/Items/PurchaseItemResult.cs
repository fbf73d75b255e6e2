namespace Lumavale.Outside.PlayFab;

/// <summary>The bought item with its price, then what it contained.</summary>
public sealed record PurchaseItemResult
{
    public List<ItemInstance> Items { get; set; } = [];
}

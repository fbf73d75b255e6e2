/*
 * Brings a player's items and currency balances together in one answer.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record GetUserInventoryResult
{
    public List<ItemInstance> Inventory { get; set; } = [];
    public Dictionary<string, int> VirtualCurrency { get; set; } = [];
}

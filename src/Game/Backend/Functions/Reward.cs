namespace Lumavale.Backend;

/// <summary>An amount of a currency or an item. For a timed item, it counts the item's periods.</summary>
public sealed class Reward
{
    public string ItemID = "";
    public int Amount;
    public RewardType Type;
}

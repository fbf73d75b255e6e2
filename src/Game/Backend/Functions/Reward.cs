namespace Lumavale.Backend;

/// <summary>So much of a currency or of an item; of a timed item, so many of its periods.</summary>
public sealed class Reward
{
    public string ItemID = "";
    public int Amount;
    public RewardType Type;
}

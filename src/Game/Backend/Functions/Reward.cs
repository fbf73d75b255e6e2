namespace Lumavale.Backend;

/// <summary>An amount of a currency or an item. Two of a 15-minute item last 30 minutes.</summary>
public sealed class Reward
{
    public string ItemID = "";
    public int Amount;
    public RewardType Type;
}

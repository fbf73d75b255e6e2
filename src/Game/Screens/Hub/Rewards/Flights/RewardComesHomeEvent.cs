using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>Fired when the player sees a granted reward on its way.</summary>
/// <param name="ItemID">A currency, an item or a bundle.</param>
/// <param name="Amount">Number of coins, items or bundles. For an item that lasts for a time, the number of its periods.</param>
public readonly record struct RewardComesHomeEvent(string ItemID, int Amount)
{
    /// <summary>These are no items: the amount is a number of lives, or of minutes with unlimited lives.</summary>
    public const string Lives = "lives", MinutesOfLives = QVLives.InfiniteLivesItemClass;
}

namespace Lumavale.Outside.Embedded;

/// <summary>What the game tells the items of the catalogue apart by.</summary>
public static class ItemClasses
{
    public const string
        Booster = "booster", BoosterPack = "booster_pack", // one, and several for a lower price
        TimedPowerup = "infinite_powerup", TimedLives = "infinite_lives",
        Product = "store_bundle", // for real money
        Gift = "reward_bundle";
}

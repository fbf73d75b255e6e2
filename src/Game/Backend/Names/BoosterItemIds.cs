/*
 * Translates a booster type from BoosterIds into the id of its catalogue item. The two differ in
 * form, and the item ids come with two prefixes, "booster_" and "powerup_", so an id can't be
 * built from the type's name alone.
 */
namespace Lumavale.Backend;

/// <summary>The catalogue item of each booster.</summary>
public static class BoosterItemIds
{
    public const string GloveBoosterId = "booster_glove";
    public const string ArrowBoosterId = "booster_arrow";
    public const string HammerBoosterId = "booster_hammer";
    public const string FireworksItemId = "booster_fireworks";
    public const string HomingBoosterId = "powerup_homing";
    public const string DiscoBombBoosterId = "powerup_discoball";
    public const string BombBoosterId = "powerup_bomb";
    public const string RocketBoosterId = "powerup_rocket";

    /// <summary>
    /// The match is exact: "Rocket" gives "powerup_rocket", while "rocket", null or an item id
    /// throws. A new booster type needs a case here.
    /// </summary>
    public static string GetItemIDFromBoosterType(string? boosterType) => boosterType switch
    {
        BoosterIds.Glove => GloveBoosterId,
        BoosterIds.Arrow => ArrowBoosterId,
        BoosterIds.Hammer => HammerBoosterId,
        BoosterIds.Fireworks => FireworksItemId,
        BoosterIds.Homing => HomingBoosterId,
        BoosterIds.DiscoBall => DiscoBombBoosterId,
        BoosterIds.Bomb => BombBoosterId,
        BoosterIds.Rocket => RocketBoosterId,
        _ => throw new ArgumentException("Cannot find booster item ID from type: " + boosterType),
    };
}

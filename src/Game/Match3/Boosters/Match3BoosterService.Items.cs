using Lumavale.Backend;
using Lumavale.LevelFlow;

namespace Lumavale.Match3;

// Each booster has an id in the game and an item in the player's inventory. Some also have a group of items that make them free for a time.
public sealed partial class Match3BoosterService
{
    // These are ids of items. The boosters' own ids are in BoosterIds.
    public const string HammerBoosterId = BoosterItemIds.HammerBoosterId;
    public const string GloveBoosterId = BoosterItemIds.GloveBoosterId;
    public const string ArrowBoosterId = BoosterItemIds.ArrowBoosterId;
    public const string FireworksItemId = BoosterItemIds.FireworksItemId;
    public const string HomingBoosterId = BoosterItemIds.HomingBoosterId;
    public const string RocketBoosterId = BoosterItemIds.RocketBoosterId;
    public const string BombBoosterId = BoosterItemIds.BombBoosterId;
    public const string DiscoBombBoosterId = BoosterItemIds.DiscoBombBoosterId;

    /// <summary>The ids of items that make a power-up free for a time begin with one of these.</summary>
    public const string UnlimitedRocketId = "infinite_rocket";
    public const string UnlimitedBombId = "infinite_bomb";
    public const string UnlimitedDiscoId = "infinite_disco";

    // No item has one of these classes yet: those that make a power-up free for a time have the class "infinite_powerup".
    public const string TimedHomingBoosterClass = "timed_booster_homing";
    public const string TimedRocketBoosterClass = "timed_booster_rockets";
    public const string TimedBombBoosterClass = "timed_booster_bomb";
    public const string TimedDiscoBallBlasterBoosterClass = "timed_booster_discoBall";

    /// <summary>The first level for which power-ups can be chosen.</summary>
    public const int PowerupUnlockLevel = 5;

    static readonly BoosterItems[] items =
    [
        new(BoosterIds.Hammer, HammerBoosterId),
        new(BoosterIds.Glove, GloveBoosterId),
        new(BoosterIds.Arrow, ArrowBoosterId),
        new(BoosterIds.Fireworks, FireworksItemId),
        new(BoosterIds.Homing, HomingBoosterId, TimedClass: TimedHomingBoosterClass),
        new(BoosterIds.Rocket, RocketBoosterId, UnlimitedRocketId, TimedRocketBoosterClass),
        new(BoosterIds.Bomb, BombBoosterId, UnlimitedBombId, TimedBombBoosterClass),
        new(BoosterIds.DiscoBall, DiscoBombBoosterId, UnlimitedDiscoId, TimedDiscoBallBlasterBoosterClass),
    ];

    sealed record BoosterItems(string BoosterId, string ItemId, string? UnlimitedId = null, string TimedClass = "");

    public static Match3BoosterServiceSettings Settings => Assets.Load<Match3BoosterServiceSettings>("match3/boosters");

    public static string GetBoosterItemID(string booster) =>
        Array.Find(items, item => item.BoosterId == booster)?.ItemId
        ?? throw new InvalidOperationException("Cannot find item ID for booster " + booster);

    /// <summary>Finds the booster of an item, whether the item is one booster or makes it free for a time.</summary>
    public static bool GetBoosterItemType(string itemId, out string boosterType)
    {
        if (ItemIDToBoosterID(itemId, out boosterType)) return true;
        boosterType = Array.Find(items, item => item.ItemId == itemId)?.BoosterId ?? "";
        return boosterType != "";
    }

    public static string GetBoosterItemType(string itemId) =>
        GetBoosterItemType(itemId, out string boosterType) ? boosterType : throw new InvalidOperationException("Invalid booster item id: " + itemId);

    /// <summary>Finds the booster that an item makes free for a time. False for other items.</summary>
    public static bool ItemIDToBoosterID(string itemID, out string boosterID)
    {
        boosterID = Array.Find(items, item => item.UnlimitedId != null && itemID.StartsWith(item.UnlimitedId, StringComparison.Ordinal))?.BoosterId ?? "";
        return boosterID != "";
    }

    /// <summary>Finds the booster that a group of items makes free for a time.</summary>
    public static bool TryGetUnlimitedBoosterID(string timedGroup, out string boosterID)
    {
        boosterID = Array.Find(items, item => item.UnlimitedId == timedGroup)?.BoosterId ?? "";
        return boosterID != "";
    }

    public static string GetUnlimitedBoosterID(string timedGroup) =>
        TryGetUnlimitedBoosterID(timedGroup, out string boosterID)
            ? boosterID
            : throw new InvalidOperationException("Cannot find timed group ID " + timedGroup);

    public static string BombTypeToBoosterID(BombType type) => type switch
    {
        BombType.Homing => BoosterIds.Homing,
        BombType.Large => BoosterIds.Bomb,
        BombType.HorizontalRow or BombType.VerticalRow => BoosterIds.Rocket,
        BombType.DiscoBall => BoosterIds.DiscoBall,
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    public static BombType BoosterIDToBombType(string boosterId, bool isVertical = false) => boosterId switch
    {
        BoosterIds.Homing => BombType.Homing,
        BoosterIds.Bomb => BombType.Large,
        BoosterIds.Rocket => isVertical ? BombType.VerticalRow : BombType.HorizontalRow,
        BoosterIds.DiscoBall => BombType.DiscoBall,
        _ => throw new ArgumentOutOfRangeException(nameof(boosterId), boosterId, null),
    };

    /// <summary>The power-up's timed class; empty for a booster that is used by hand.</summary>
    public static string GetTimedBoosterItemClass(string type) => Array.Find(items, item => item.BoosterId == type)?.TimedClass ?? "";

    /// <summary>True for a booster that is used by hand; false for a power-up.</summary>
    public static bool IsBooster(string type) => BoosterTypes.AllBoosterTypes.Contains(type);

    public static bool IsPowerup(string type) => BoosterTypes.AllPregamePowerupTypes.Contains(type);

    public static bool IsPowerupItem(string itemId) => Array.Find(items, item => item.ItemId == itemId) is { } item && IsPowerup(item.BoosterId);

    public static Picture GetTooltipBoosterIcon(string type) => GetIcon(Settings.TooltipBoosterIcons, type);

    /// <summary>Takes the id of a booster, or of an item.</summary>
    public static Picture GetGiftboxBoosterIcon(string type) =>
        GetIcon(Settings.GiftPanelBoosterIcons, GetBoosterItemType(type, out string boosterType) ? boosterType : type);

    static Picture GetIcon(Dictionary<string, Picture> icons, string type) =>
        icons.GetValueOrDefault(type) ?? throw new InvalidOperationException("No booster icon defined for type: " + type);
}

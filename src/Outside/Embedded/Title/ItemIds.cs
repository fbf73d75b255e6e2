namespace Lumavale.Outside.Embedded;

/// <summary>Items of the catalogue that code knows by name. All others are named by content.</summary>
public static class ItemIds
{
    /// <summary>Followed by the place on the leaderboard that wins the bundle, from 0.</summary>
    public const string EndlessModeBundlePrefix = "EM_Bundle_";
    public const string InfiniteLives_30Minutes = "infinite_lives_30_min";
    public const string InfiniteLives_60Minutes = "infinite_lives_60_min";

    /// <summary>Followed by the number of the level that brings the gift.</summary>
    public const string UnlockGiftPrefix = "gift_level_";

    public static readonly IReadOnlyList<string> infinite_lives_items =
        [.. new[] { 120, 15, 180, 30, 360, 60, 90 }.Select(minutes => $"infinite_lives_{minutes}_min")];

    public static readonly IReadOnlyList<string> infinite_booster_items =
    [
        .. from kind in new[] { "bomb", "disco", "rocket" }
           from duration in new[] { "12_hour", "15_min", "1_hour", "30_min", "48_hour", "4_hour" }
           select $"infinite_{kind}_{duration}",
    ];

    // Nothing uses the following ones yet.
    public const string EndlessModeBundleOtherSuffix = "Other";
    public const string InfiniteLives_15Minutes = "infinite_lives_15_min";
    public static readonly IReadOnlyList<string> booster_items = ["booster_arrow", "booster_fireworks", "booster_glove", "booster_hammer"];
    public static readonly IReadOnlyList<string> powerup_items = ["powerup_bomb", "powerup_discoball", "powerup_homing", "powerup_rocket"];
}

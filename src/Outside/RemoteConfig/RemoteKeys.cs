namespace Lumavale.Outside.RemoteConfig;

/// <summary>The values that the game asks for.</summary>
public static class RemoteKeys
{
    public const string
        ShortGoalsEnabled = "short_goals_enabled",
        StarterPackVariant = "starter_pack_iap_variant",
        PriceSegmentation = "lto_price_segmentation_enabled",
        PriceModifier = "sc_purchasable_price_modifier_index";

    /// <summary>The player's groups: also of every key that contains it.</summary>
    public const string SplitTestName = "split_test_name";
}

namespace Lumavale.Async;

public static class RemoteConfigKeys
{
    /// <summary>The group to which the player belongs in a split test.</summary>
    public const string SplitTestName = "split_test_name";

    public const string
        ShortGoalsEnabled = "short_goals_enabled",
        StarterPackVariant = "starter_pack_iap_variant",
        PriceSegmentation = "lto_price_segmentation_enabled",
        PriceModifier = "sc_purchasable_price_modifier_index";

    /// <summary>The game doesn't read this list.</summary>
    public static IReadOnlyList<string> AllRemoteConfigKeys { get; } = [SplitTestName];
}

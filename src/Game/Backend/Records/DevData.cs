namespace Lumavale.Backend;

/// <summary>What operators have set for one player. The game never saves it.</summary>
public sealed class DevData
{
    public string? ABGroup { get; set; }

    /// <summary>True when the catalogue also shows hidden bundles, and those for other groups.</summary>
    public bool ShowAllBundles { get; set; }

    /// <summary>The game doesn't read this.</summary>
    public bool DisableDailyRewardTimer { private get; set; }
}

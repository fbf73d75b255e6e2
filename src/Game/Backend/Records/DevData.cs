namespace Lumavale.Backend;

/// <summary>What operators have set for one player. The game never saves it.</summary>
public sealed class DevData
{
    public string? ABGroup { get; set; }

    /// <summary>The catalogue holds hidden bundles and those of other groups too.</summary>
    public bool ShowAllBundles { get; set; }

    public bool DisableDailyRewardTimer { private get; set; }
}

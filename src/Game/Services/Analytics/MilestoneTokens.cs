namespace Lumavale.Services;

/// <summary>The weddings and levels whose end is a milestone, each with the token by which the attribution service knows it.</summary>
[AssetSingleton("analytics/milestones")]
public sealed class MilestoneTokens : AssetSingleton<MilestoneTokens>
{
    /// <summary>Keyed by the wedding's id.</summary>
    public Dictionary<int, string> Weddings { get; set; } = [];

    /// <summary>Keyed by the level's number.</summary>
    public Dictionary<int, string> Levels { get; set; } = [];
}

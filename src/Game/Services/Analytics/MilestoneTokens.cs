namespace Lumavale.Services;

/// <summary>The weddings and levels whose end is a milestone, each with the token by which the attribution service knows it.</summary>
[AssetSingleton("analytics/milestones")]
public sealed class MilestoneTokens : AssetSingleton<MilestoneTokens>
{
    /// <summary>By the wedding's id.</summary>
    public Dictionary<int, string> Weddings { get; set; } = [];

    /// <summary>By the level's number.</summary>
    public Dictionary<int, string> Levels { get; set; } = [];
}

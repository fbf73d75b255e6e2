namespace Lumavale.Match3;

/// <summary>One step of a spawn pattern: a number of tiles from one factory.</summary>
public sealed class SpawnerPatternItem
{
    public TileFactory? SpawnFactory { get; set; }

    public int SpawnCount { get; set; } = 1;

    /// <summary>True when a goal must ask for every tile of the step.</summary>
    public bool AllGoalRequired { get; set; } = true;

    /// <summary>True when the step counts in the check of a level's goals.</summary>
    public bool GoalRequired { get; set; } = true;

    public Match3ObstaclePreset? Preset { get; set; }
}

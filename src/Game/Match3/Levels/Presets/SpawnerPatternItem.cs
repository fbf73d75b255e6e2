namespace Lumavale.Match3;

/// <summary>One step of a spawn pattern: so many tiles of one factory.</summary>
public sealed class SpawnerPatternItem
{
    public TileFactory? SpawnFactory { get; set; }

    public int SpawnCount { get; set; } = 1;

    /// <summary>A goal must ask for every tile of the step.</summary>
    public bool AllGoalRequired { get; set; } = true;

    /// <summary>The step counts when a level's goals are checked.</summary>
    public bool GoalRequired { get; set; } = true;

    public Match3ObstaclePreset? Preset { get; set; }
}

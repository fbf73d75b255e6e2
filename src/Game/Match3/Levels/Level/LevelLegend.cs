namespace Lumavale.Match3;

/// <summary>What all authored levels share.</summary>
public sealed class LevelLegend : Asset
{
    public const string SharedKey = "levels/legend";

    /// <summary>The ground under everything that brings none of its own.</summary>
    public required CellFactory Floor { get; set; }

    /// <summary>The spawner of a level that names none.</summary>
    public required BaseSpawnerArchetype Spawner { get; set; }

    /// <summary>What each code in the picture of a board stands for: cells from the ground up, and a tile.</summary>
    public Dictionary<char, Placement[]> Codes { get; set; } = [];
}

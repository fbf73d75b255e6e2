namespace Lumavale.Match3;

/// <summary>What every authored level knows without saying it.</summary>
public sealed class LevelLegend : Asset
{
    public const string SharedKey = "levels/legend";

    /// <summary>Lies under everything that brings no ground of its own.</summary>
    public required CellFactory Floor { get; set; }

    /// <summary>Fills the board of a level that names no spawners.</summary>
    public required BaseSpawnerArchetype Spawner { get; set; }

    /// <summary>What the codes of a board's picture stand for: cells from the ground up, and a tile.</summary>
    public Dictionary<char, Placement[]> Codes { get; set; } = [];
}

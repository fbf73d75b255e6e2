namespace Lumavale.Match3;

/// <summary>Takes a number of hits and then leaves a carpet around it.</summary>
public abstract class CarpetLayer_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, int collectables, CellFactory spawnedCellFactory, LevelTile entry)
    : Tile(kind, position, health, size, entry)
{
    /// <summary>Hits still needed.</summary>
    public int CollectablesRemaining { get; set; } = collectables;

    public CellFactory SpawnedCellFactory { get; } = spawnedCellFactory;
}

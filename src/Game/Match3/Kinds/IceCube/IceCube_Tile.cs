namespace Lumavale.Match3;

/// <summary>Takes a number of hits and then leaves a carpet of ice around it.</summary>
public class IceCube_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, int collectables, CellFactory spawnedCellFactory, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    public int CollectablesRemaining { get; set; } = collectables;

    public CellFactory SpawnedCellFactory { get; } = spawnedCellFactory;
}

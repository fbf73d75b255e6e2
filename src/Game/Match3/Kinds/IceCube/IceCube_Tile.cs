namespace Lumavale.Match3;

public class IceCube_Tile(
    BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, int collectables, CellFactory spawnedCellFactory, LevelTile entry = default)
    : CarpetLayer_Tile(kind, position, health, size, collectables, spawnedCellFactory, entry)
{
    /// <summary>Number of hits that a whole cube takes.</summary>
    public const int MaxCollectableCount = 2;
}

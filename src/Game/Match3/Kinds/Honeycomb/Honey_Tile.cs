namespace Lumavale.Match3;

public class Honey_Tile(BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    /// <summary>Id of the honeycomb that owns the honey; 0 when there is none.</summary>
    public uint HoneyCombTileId { get; init; }

    public bool IsOnEndOfHoneyChain { get; init; }
}

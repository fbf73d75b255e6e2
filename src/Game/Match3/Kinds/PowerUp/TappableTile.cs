namespace Lumavale.Match3;

/// <summary>A piece that the player can set off by a tap.</summary>
public class TappableTile(BaseTileArchetype kind, BoardPosition position, int health, LevelTile entry = default)
    : Tile(kind, position, health, BoardSize.One, entry), ITappableTile;

namespace Lumavale.Match3;

/// <summary>A falling collectable that climbs after each move.</summary>
public class Butterfly_Tile(BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    public BoardPosition? TargetSwapPosition { get; set; }
}

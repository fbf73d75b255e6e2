namespace Lumavale.Match3;

/// <summary>A helper that is charged by matches beside it, and then hits what goals need.</summary>
public class Assist_Tile(BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    public int FillAmount { get; set; }
}

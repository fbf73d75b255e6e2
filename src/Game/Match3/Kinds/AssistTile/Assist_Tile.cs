namespace Lumavale.Match3;

/// <summary>Charged by matches beside it, it clears targets of the goals.</summary>
public class Assist_Tile(BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    public int FillAmount { get; set; }
}

namespace Lumavale.Match3;

/// <summary>A blocker that opens and closes on alternate moves.</summary>
public class TurnCase_Tile(BaseTileArchetype kind, BoardPosition position, int health, bool active, LevelTile entry = default)
    : Tile(kind, position, health, BoardSize.One, entry)
{
    /// <summary>True while the case is open. One hit then breaks it.</summary>
    public bool Active { get; set; } = active;
}

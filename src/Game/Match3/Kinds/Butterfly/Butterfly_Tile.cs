namespace Lumavale.Match3;

/// <summary>A falling collectable that climbs after each move.</summary>
public class Butterfly_Tile(BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    /// <summary>The position to which the butterfly climbs as soon as a piece rests there; null when it stays.</summary>
    public BoardPosition? TargetSwapPosition { get; set; }

    /// <summary>The next climb: the butterfly's position, the piece above it, and the time at which it begins. Null when no climb is due.</summary>
    internal (BoardPosition From, uint PartnerId, double Time)? Climb { get; set; }

    /// <summary>True when the player's move has taken the butterfly up or down.</summary>
    internal bool WasSwappedVertically { get; set; }
}

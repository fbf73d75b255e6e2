namespace Lumavale.Match3;

/// <summary>A falling collectable that climbs after each move.</summary>
public class Butterfly_Tile(BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    /// <summary>The position above, while the butterfly waits for a piece to rest there.</summary>
    public BoardPosition? TargetSwapPosition { get; set; }

    /// <summary>The planned climb: the butterfly's position, the piece above it, and the time at which it begins.</summary>
    internal (BoardPosition From, uint PartnerId, double Time)? Climb { get; set; }

    /// <summary>True when the player's move has taken the butterfly up or down.</summary>
    internal bool WasSwappedVertically { get; set; }
}

namespace Lumavale.Match3;

/// <summary>A falling collectable that climbs after each move.</summary>
public class Butterfly_Tile(BaseTileArchetype kind, BoardPosition position, int health, BoardSize size, LevelTile entry = default)
    : Tile(kind, position, health, size, entry)
{
    /// <summary>Where it wants to go as soon as a piece rests there.</summary>
    public BoardPosition? TargetSwapPosition { get; set; }

    /// <summary>The climb that it has decided on: where it sat, the piece above, and from when on it goes.</summary>
    internal (BoardPosition From, uint PartnerId, double Time)? Climb { get; set; }

    /// <summary>The player's move has taken it up or down.</summary>
    internal bool WasSwappedVertically { get; set; }
}

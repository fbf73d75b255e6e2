namespace Lumavale.Match3;

/// <summary>
/// Whether a position holds tiles or lets them fall through; both are false where no cell does. <see cref="FallPosition"/> is where tiles fall next, or
/// <see cref="BoardPosition.None"/> before a wall or the edge of the board.
/// </summary>
readonly record struct CachedCellData(bool AllowTiles, bool AllowFall, BoardPosition FallPosition, Direction Gravity)
{
    public bool IsOpen => AllowTiles || AllowFall;

    public bool HasFallPosition => IsOpen && FallPosition != BoardPosition.None;
}

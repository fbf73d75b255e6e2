namespace Lumavale.Match3;

/// <summary>
/// What the lowest cell that tiles use at a position does with them: hold them, or let them fall through. All false where there is none.
/// <see cref="FallPosition"/> is where they fall next, or <see cref="BoardPosition.None"/> behind a wall or the edge of the board.
/// </summary>
readonly record struct CachedCellData(bool AllowTiles, bool AllowFall, BoardPosition FallPosition, Direction Gravity)
{
    public bool IsOpen => AllowTiles || AllowFall;

    public bool HasFallPosition => IsOpen && FallPosition != BoardPosition.None;
}

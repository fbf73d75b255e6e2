namespace Lumavale.Match3;

/// <summary>
/// What the lowest cell that tiles use at a position does with them: hold them, or let them fall through. All false where there is none.
/// </summary>
readonly record struct CachedCellData(bool AllowTiles, bool AllowFall, BoardPosition FallPosition, Direction Gravity, bool HasFallPosition)
{
    public bool IsOpen => AllowTiles || AllowFall;
}

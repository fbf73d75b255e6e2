namespace Lumavale.Match3;

// Gravity: which tiles fall, where to, and one step of it for each tick.
public sealed partial class BoardStatePositioning
{
    bool hasNonStandardGravity;

    /// <summary>Moves each falling tile on by one cell, and lands those that find no way.</summary>
    public void UpdateFallingTiles() => throw new NotImplementedException();

    /// <summary>
    /// Moves one tile on by one cell, or lands it. A view may call it between ticks, with <paramref name="ignoreCurrentState"/>, to let a
    /// fall go on without a pause. True when the tile made progress.
    /// </summary>
    public bool UpdateFallingTile(Tile tile, bool ignoreCurrentState) => throw new NotImplementedException();

    /// <summary>
    /// The next position of a tile, or <see cref="BoardPosition.None"/>; <paramref name="finalFallPos"/> is the holding cell at the end of
    /// fall-through cells. A diagonal choice takes one number from the board's random stream.
    /// </summary>
    public BoardPosition GetTileFallPosition(
        Tile tile, out BoardPosition finalFallPos, out bool foundPosition, bool checkWorkingTiles, bool allowFallLeftRight) =>
        throw new NotImplementedException();

    public bool TileCanFall(Tile tile) => throw new NotImplementedException();

    /// <summary>The position from which a new tile enters this one, against its gravity.</summary>
    public BoardPosition GetNegativeTileFallDownPosition(BoardPosition position) => throw new NotImplementedException();

    /// <summary>Forgets where cells let tiles fall; called when a cell's gravity or kind of cell changes.</summary>
    public void ClearCellCache() => throw new NotImplementedException();

    /// <summary>Some cell that tiles use lets them fall another way than down.</summary>
    public bool HasNonStandardGravity()
    {
        foreach (var cell in boardState.AllCells)
        {
            var kind = cell.CellArchetype;
            if ((kind.AllowTiles || kind.AllowFall) && (cell.Gravity != Direction.Down || kind.HasNonStandardGravity)) return true;
        }
        return false;
    }

    /// <summary>A rule is about to turn gravity; there is no way back.</summary>
    public void SetNonStandardGravity() => hasNonStandardGravity = true;

    /// <summary>Some cell, whatever its use, points another way than down.</summary>
    public bool HasNonStandardGravityCells()
    {
        foreach (var cell in boardState.AllCells)
            if (cell.Gravity != Direction.Down) return true;
        return false;
    }

    /// <summary>Exchanges whatever stands at the two start positions of the swap, without any test.</summary>
    public void ForceSwapTiles(TileSwap swap, bool triggerOnSwapCallback) => throw new NotImplementedException();
}

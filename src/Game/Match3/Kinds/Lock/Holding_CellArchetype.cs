namespace Lumavale.Match3;

/// <summary>
/// A cell that holds the tile in it until the cell is worn down. Each kind says what its hold prevents and which hits wear it down. This class holds tiles
/// that come, releases those that have left, and frees the tile in the end.
/// </summary>
public abstract class Holding_CellArchetype : CellArchetype<Lock_Cell>
{
    /// <summary>Bus message: a cell breaks and gives back its tile.</summary>
    public const string LockDestroyedEvent = "LockDestroyedEvent";

    /// <summary>True when the tile stays held until the player has seen the cell break.</summary>
    protected virtual bool FreesTileLate => true;

    /// <summary>What the tile can't do while it is held.</summary>
    protected abstract TileHold Hold { get; }

    public override bool HoldsTiles(Cell cell) => true;

    protected override string GetCellCode(Lock_Cell cell) => ItemCode + cell.Health;

    protected override void OnCellTick(Lock_Cell cell, BoardState board)
    {
        if (cell.State != CellState.Destroyed) HoldOnly(board.TileToHold(cell), cell, board);
    }

    protected override void OnCellDestroyed(Lock_Cell cell, Tile? tile, BoardState board)
    {
        HoldOnly(tile, cell, board); // another tile may have come since the last tick
        if (tile == null) return;
        board.Fire(LockDestroyedEvent, this);
        board.Start(UnlockTile(tile, cell, board, isLate: FreesTileLate));
    }

    protected void LockTile(Lock_Cell cell, Tile tile)
    {
        cell.LockedTileId = tile.TileId;
        tile.Hold(cell, Hold);
    }

    /// <summary>Holds the tile that is in the cell now, and releases the one that was there before.</summary>
    protected void HoldOnly(Tile? tile, Lock_Cell cell, BoardState board)
    {
        // This release is over at once, and so the line after it finds the cell free.
        if (cell.LockedTileId is { } held && held != tile?.TileId)
            board.Start(UnlockTile(board.GetTileFromTileId(held), cell, board, isLate: false));
        if (tile != null && cell.LockedTileId == null) LockTile(cell, tile);
    }

    async Task UnlockTile(Tile? tile, Lock_Cell cell, BoardState board, bool isLate)
    {
        try
        {
            if (isLate) await board.Animation.WaitDelay(board.Animation.BoardView.AnimationSettings.LockedTileUnfreezeTime);
        }
        finally
        {
            tile?.Release(cell);
            cell.LockedTileId = null;
        }
    }
}

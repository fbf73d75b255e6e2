namespace Lumavale.Match3;

/// <summary>
/// A cell that takes the tile in it out of play until it is worn down. The kinds say how they hold a tile and what wears them down; here
/// a cell takes tiles that come, lets go of those that have left, and frees its tile in the end.
/// </summary>
public abstract class Holding_CellArchetype : CellArchetype<Lock_Cell>
{
    /// <summary>Bus message: a cell breaks and gives back its tile.</summary>
    public const string LockDestroyedEvent = "LockDestroyedEvent";

    /// <summary>The tile stays held for a moment, until the player has seen the cell break.</summary>
    protected virtual bool FreesTileLate => true;

    /// <summary>What the cell takes from its tile.</summary>
    protected abstract TileHold Hold { get; }

    public override bool HoldsTiles(Cell cell) => true;

    protected override string GetCellCode(Lock_Cell cell) => ItemCode + cell.Health;

    protected override void OnCellTick(Lock_Cell cell, BoardState board)
    {
        if (cell.State != CellState.Destroyed) HoldOnly(board.TileToHold(cell), cell, board);
    }

    protected override void OnCellDestroyed(Lock_Cell cell, Tile? tile, BoardState board)
    {
        HoldOnly(tile, cell, board);
        if (tile == null) return;
        board.Fire(LockDestroyedEvent, this);
        board.Start(UnlockTile(tile, cell, board, instant: !FreesTileLate));
    }

    protected void LockTile(Lock_Cell cell, Tile tile)
    {
        cell.LockedTileId = tile.TileId;
        tile.Hold(cell, Hold);
    }

    /// <summary>Holds the tile that is in the cell now, and none that was there before.</summary>
    protected void HoldOnly(Tile? tile, Lock_Cell cell, BoardState board)
    {
        if (cell.LockedTileId is { } held && held != tile?.TileId)
            board.Start(UnlockTile(board.GetTileFromTileId(held), cell, board, instant: true));
        if (tile != null && cell.LockedTileId == null) LockTile(cell, tile);
    }

    async Task UnlockTile(Tile? tile, Lock_Cell cell, BoardState board, bool instant)
    {
        try
        {
            if (!instant) await board.Animation.WaitDelay(board.Animation.BoardView.AnimationSettings.LockedTileUnfreezeTime);
        }
        finally
        {
            tile?.Release(cell);
            cell.LockedTileId = null;
        }
    }
}

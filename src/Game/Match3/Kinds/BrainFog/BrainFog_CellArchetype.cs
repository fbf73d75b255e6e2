namespace Lumavale.Match3;

/// <summary>
/// Fog takes the tile in it out of play and shields the other cells of its place. A match beside it or a hit clears it, but never for good: it comes
/// back when its place has been left alone for some moves.
/// </summary>
public class BrainFog_CellArchetype : CellArchetype<BrainFog_Cell>
{
    /// <summary>Number of moves after which fog comes back. The move that cleared it counts, too.</summary>
    public const int ReviveFogAfterTurns = 4;

    public override bool HoldsTiles(Cell cell) => ((BrainFog_Cell)cell).FogActive;

    public override bool ShieldsCells(Cell cell) => ((BrainFog_Cell)cell).FogActive;

    protected override void OnCellSpawned(BrainFog_Cell cell, Tile? tile, BoardState board)
    {
        if (tile != null) Cover(tile, cell, board);
        else cell.DestroyCell(board);
    }

    protected override void OnCellMatched(BrainFog_Cell cell, Tile tile, TileMatch match, BoardState board) => ClearBrainFog(cell, board, clearCounter: true);

    protected override void OnCellMatchedAdjacent(BrainFog_Cell cell, Tile matchedTile, BoardState board) => ClearBrainFog(cell, board, clearCounter: false);

    protected override void OnCellDamaged(BrainFog_Cell cell, Tile? tile, BoardState board)
    {
        cell.ResetHealth();
        ClearBrainFog(cell, board, clearCounter: true);
    }

    protected override void OnCellRestAfterMove(BrainFog_Cell cell, BoardState board)
    {
        if (cell.FogActive) return;
        cell.ClearedCounter++;
        if (cell.ClearedCounter >= ReviveFogAfterTurns) CoverRestingTile(cell, board);
    }

    // A belt may have brought another tile into the fog.
    protected override void OnCellRest(BrainFog_Cell cell, BoardState board)
    {
        if (cell.LockedTile is { } held && held != board.TileToHold(cell)) board.Start(UnlockTile(cell, board));
        if (cell.FogActive) CoverRestingTile(cell, board);
    }

    static void CoverRestingTile(BrainFog_Cell cell, BoardState board)
    {
        if (board.TileToHold(cell) is { State: TileState.AtRest, Removed: false } tile) Cover(tile, cell, board);
    }

    static void Cover(Tile tile, BrainFog_Cell cell, BoardState board)
    {
        if (!tile.IsHeldBy(cell)) board.ForceBoardTickBeforeRest(); // a neighbour may now slide past the held tile
        cell.FogActive = true;
        cell.LockedTile = tile;
        tile.Hold(cell, TileHold.NoMatch | TileHold.Invincible | TileHold.Frozen);
    }

    /// <summary>Clears the fog, if it is on.</summary>
    /// <param name="clearCounter">True to begin the count of moves anew even where the fog is off already.</param>
    static void ClearBrainFog(BrainFog_Cell cell, BoardState board, bool clearCounter)
    {
        if (clearCounter || cell.FogActive) cell.ClearedCounter = 0;
        if (!cell.FogActive) return;
        cell.FogActive = false;
        board.Start(UnlockTile(cell, board));
    }

    static async Task UnlockTile(BrainFog_Cell cell, BoardState board)
    {
        if (cell.LockedTile is not { } tile) return;
        cell.LockedTile = null;
        try
        {
            await board.Animation.WaitDelay(board.Animation.BoardView.AnimationSettings.LockedTileUnfreezeTime);
        }
        finally
        {
            tile.Release(cell);
            board.ForceBoardTickBeforeRest();
        }
    }
}

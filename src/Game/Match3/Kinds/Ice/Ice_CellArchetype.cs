namespace Lumavale.Match3;

/// <summary>
/// Ice around a tile, which still falls and matches but neither swaps nor clears. Each match with it cracks the ice. The ice travels with
/// its tile.
/// </summary>
public class Ice_CellArchetype : CellArchetype<Ice_Cell>
{
    /// <summary>The layer in which all ice lies.</summary>
    public const int IceCellLayer = 1;

    public override void OnBoardTick(BoardState board)
    {
        List<Ice_Cell>? movedCells = null;
        for (int x = 0; x < board.Cells.Width; x++)
        {
            for (int y = 0; y < board.Cells.Height; y++)
            {
                if (board.Cells[x, y, IceCellLayer] is not Ice_Cell { FrozenTile: { } tile } ice || tile.Position + ice.Offset == ice.BoardPosition) continue;
                movedCells ??= [];
                movedCells.Add(ice);
                board.Cells[x, y, IceCellLayer] = null;
            }
        }
        if (movedCells == null) return;
        foreach (var ice in movedCells)
        {
            ice.Position = new(ice.FrozenTile!.Position + ice.Offset, IceCellLayer);
            // The old ice has just broken, or a rule has taken its tile away.
            if (board.Cells[ice.Position] is { } old)
            {
                old.DestroyCell(board);
                board.Clear(old);
            }
            board.Cells[ice.Position] = ice;
        }
    }

    protected override void OnCellSpawned(Ice_Cell cell, Tile? tile, BoardState board)
    {
        if (tile != null) FreezeTile(cell, tile, board);
        else cell.DestroyCell(board);
    }

    // What the ice may hold changes when another section comes into play.
    protected override void OnCellTick(Ice_Cell cell, BoardState board)
    {
        if (cell.FrozenTile is { } tile) HoldTile(cell, tile, board);
    }

    protected override void OnCellMatched(Ice_Cell cell, Tile tile, TileMatch match, BoardState board) => cell.Damage(1, board);

    protected override void OnCellDestroyed(Ice_Cell cell, Tile? tile, BoardState board) => UnFreezeTile(cell);

    static void FreezeTile(Ice_Cell cell, Tile tile, BoardState board)
    {
        cell.FrozenTile = tile;
        cell.Offset = cell.BoardPosition - tile.Position;
        HoldTile(cell, tile, board);
    }

    static void HoldTile(Ice_Cell cell, Tile tile, BoardState board) =>
        tile.Hold(cell, board.CanHold(cell, tile) ? TileHold.NoSwap | TileHold.Invincible | TileHold.NoGoal : TileHold.None);

    // Releases the tile that was frozen, not the one at the cell's place: within a tick, a falling tile is ahead of its ice.
    static void UnFreezeTile(Ice_Cell cell)
    {
        cell.FrozenTile?.Release(cell);
        cell.FrozenTile = null;
    }
}

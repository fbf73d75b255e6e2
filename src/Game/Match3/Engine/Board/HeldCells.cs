namespace Lumavale.Match3;

/// <summary>
/// Cells into which no tile falls while an effect works on them. The board does not rest before they are released, so an effect releases them in a
/// <c>finally</c>. A second release does nothing.
/// </summary>
public sealed class HeldCells(BoardState board)
{
    readonly List<Cell> cells = [];

    public void Add(Cell? cell)
    {
        if (cell == null) return;
        cell.TemporarilyPreventFallingCount++;
        cells.Add(cell);
    }

    public void Release()
    {
        if (cells.Count == 0) return;
        foreach (var cell in cells) cell.TemporarilyPreventFallingCount--;
        cells.Clear();
        // Tiles that could not fall until now may do so.
        board.ForceBoardTickBeforeRest();
    }

    /// <summary>Releases the cells when the wait is over.</summary>
    public async Task ReleaseAfter(Task wait)
    {
        try
        {
            await wait;
        }
        finally
        {
            Release();
        }
    }
}

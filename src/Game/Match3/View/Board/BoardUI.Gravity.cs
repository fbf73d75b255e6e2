namespace Lumavale.Match3.View;

// On boards where tiles don't always fall down, a wave of arrows shows how they fall.
public sealed partial class BoardUI
{
    /// <summary>Seconds between two rows of the wave.</summary>
    const float GravityWaveStep = .1f;

    bool flashGravityOccasionally;

    /// <summary>Shows a wave with each hint from now on.</summary>
    public void SetFlashGravityOccasionally() => flashGravityOccasionally = true;

    public void FlashGravity() => RunGravityWave().Forget("The wave of gravity arrows");

    async Task RunGravityWave()
    {
        foreach (var row in FindGravityWave())
        {
            foreach (var view in row) ((Standard_CellViewArchetype)view.ViewArchetype).FlashGravity(view.Piece, (StandardCell_CellViewData)view.ViewData);
            await Wait.Seconds(GravityWaveStep);
            if (!BoardContainer.Exists() || !BoardContainer.IsActive) return;
        }
    }

    /// <summary>
    /// Returns the rows of the wave: first the plain cells where tiles come in and can fall further, then those to which tiles fall from there, and so on.
    /// Each cell is listed once.
    /// </summary>
    List<List<ActiveCellView>> FindGravityWave()
    {
        var rows = new List<List<ActiveCellView>>();
        var row = new List<ActiveCellView>();
        var metCells = new HashSet<Cell>();
        foreach (var spawner in Board.Spawners)
        {
            for (int slot = 0; slot < Board.Tiles.Slots.Length; slot++)
            {
                var position = Board.Tiles.PositionOf(slot);
                if (!spawner.EntryRegions.ContainsPoint(position) || FindPlainCell(position) is not { } view) continue;
                var next = DirectionUtils.AddDirection(position, view.Piece.Gravity);
                if (Board.Positioning.GetCellAtPosition(next, mustHoldTiles: true, allowFallTiles: true) != null && metCells.Add(view.Piece)) row.Add(view);
            }
        }

        Span<BoardPosition> fallPositions = stackalloc BoardPosition[3];
        while (row.Count > 0)
        {
            rows.Add(row);
            var from = row;
            row = [];
            foreach (var view in from)
            {
                DirectionUtils.GetFallPositions(view.Piece.BoardPosition, view.Piece.Gravity, fallPositions);
                foreach (var position in fallPositions)
                    if (FindPlainCell(position) is { } reached && metCells.Add(reached.Piece)) row.Add(reached);
            }
        }
        return rows;
    }

    ActiveCellView? FindPlainCell(BoardPosition position)
    {
        if (!Board.Tiles.Contains(position) || Board.Cells[position.X, position.Y, 0] is not { } cell) return null;
        if (cell.CellArchetype.GetType() != typeof(Standard_CellArchetype) || !cellViews.TryFind(cell, out var view)) return null;
        return view is { ViewArchetype: Standard_CellViewArchetype, ViewData: StandardCell_CellViewData } ? view : null;
    }
}

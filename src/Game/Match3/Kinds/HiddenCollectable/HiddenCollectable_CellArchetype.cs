namespace Lumavale.Match3;

/// <summary>Lies under petals and is collected when all of it is uncovered.</summary>
public class HiddenCollectable_CellArchetype : CellArchetype<Cell>
{
    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry) =>
        new(typeof(CollectCells_Goal), 1, ContributionType.Standard, factory);

    protected override string GetCellCode(Cell cell) => $"{ItemCode}{cell.Size.Width}x{cell.Size.Height}";

    protected override void OnCellMatched(Cell cell, Tile tile, TileMatch match, BoardState board) => CheckRevealed(cell, board);

    protected override void OnCellStackedCellDestroyed(Cell cell, Cell stackedCell, Tile? tile, BoardState board) => CheckRevealed(cell, board);

    protected override void OnCellRestAfterMove(Cell cell, BoardState board) => CheckRevealed(cell, board);

    protected override void GetCellGoalDestroyPositions(Cell cell, BoardState board, List<GoalDestroyInfo> positions)
    {
        foreach (var position in cell.Covered)
            if (PositionCoveredByCarpet(position, board)) positions.Add(new(position, TilePriority.PRIORITY_NONE));
    }

    protected override int GetCellGoalDistance(Cell cell, BoardState board)
    {
        int layers = 0;
        foreach (var position in cell.Covered) layers += FindCarpet(position, board)?.Health ?? 0;
        return layers;
    }

    // A carpet out of play hides nothing: nobody could clear it.
    static void CheckRevealed(Cell cell, BoardState board)
    {
        foreach (var position in cell.Covered)
            if (board.IsInPlay(position) && PositionCoveredByCarpet(position, board)) return;
        cell.DestroyCell(board);
    }

    static bool PositionCoveredByCarpet(BoardPosition position, BoardState board) => FindCarpet(position, board) != null;

    static Cell? FindCarpet(BoardPosition position, BoardState board) =>
        board.Positioning.AnyCellHasTag(position, CellTag.Petal, out var carpet) && carpet.State != CellState.Destroyed ? carpet : null;
}

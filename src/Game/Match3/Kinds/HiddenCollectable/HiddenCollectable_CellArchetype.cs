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
            if (IsUnderPetals(position, board)) positions.Add(new(position, TilePriority.PRIORITY_NONE));
    }

    protected override int GetCellGoalDistance(Cell cell, BoardState board)
    {
        int layers = 0;
        foreach (var position in cell.Covered) layers += FindPetals(position, board)?.Health ?? 0;
        return layers;
    }

    // Petals out of play hide nothing: nobody could clear them.
    static void CheckRevealed(Cell cell, BoardState board)
    {
        foreach (var position in cell.Covered)
            if (board.IsInPlay(position) && IsUnderPetals(position, board)) return;
        cell.DestroyCell(board);
    }

    static bool IsUnderPetals(BoardPosition position, BoardState board) => FindPetals(position, board) != null;

    static Cell? FindPetals(BoardPosition position, BoardState board) =>
        board.Positioning.AnyCellHasTag(position, CellTag.Petal, out var petals) && petals.State != CellState.Destroyed ? petals : null;
}

namespace Lumavale.Match3;

/// <summary>Lies under the pieces and loses a layer to each match or hit on it, unless an obstacle or a lock lies on top.</summary>
public abstract class Carpet_CellArchetype : CellArchetype<Cell>
{
    /// <summary>Number of cells that the tile will lay, for each place that it covers; 0 when it lays none.</summary>
    protected abstract int CountHiddenUnder(Tile tile);

    public override int CreateHiddenCount(BoardState board, bool inPlay) =>
        board.AllTiles.Where(tile => !inPlay || board.IsInPlay(tile.Position)).Sum(CountHiddenUnder);

    public override GoalContributionInfo? GetGoalContribution(BaseFactory factory, Match3Level level, ILevelTileCell entry) =>
        new(typeof(CollectCells_Goal), 1, ContributionType.Standard, factory);

    // "1*" is a cell that has just lost its last layer.
    protected override string GetCellCode(Cell cell) => ItemCode + (cell.Health == 0 ? "1*" : cell.Health);

    protected override int GetCellGoalDistance(Cell cell, BoardState board) => cell.Health;

    protected override void OnCellMatched(Cell cell, Tile tile, TileMatch match, BoardState board)
    {
        if (!IsLocked(cell, board)) cell.Damage(1, board);
    }

    // A covered cell gets one layer back, however hard the hit was. A tile that only reaches into play does not cover it, because it can't be cleared away
    // first.
    protected override void OnCellDamaged(Cell cell, Tile? tile, BoardState board)
    {
        bool isCovered = tile?.TileArchetype is { } kind && kind.HasTag(TileTag.Obstacle)
            && !kind.HasTag(TileTag.GravityCollectable) && board.IsInPlay(tile.Position);
        if (isCovered || IsLocked(cell, board)) cell.Health++;
    }

    static bool IsLocked(Cell cell, BoardState board) => board.Positioning.AnyCellHasTag(cell.BoardPosition, CellTag.Lock);
}

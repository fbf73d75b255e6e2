using System.Diagnostics.CodeAnalysis;

namespace Lumavale.Match3;

/// <summary>Clear a number of cells of given kinds. The kind says whether each hit counts, or only the last.</summary>
public sealed class CollectCells_Goal : ComparableGoal<CollectCells_Goal.TargetCell, BaseCellArchetype>
{
    public record struct TargetCell(BaseCellArchetype? CellArchetype, int RequiredCount) : ITargetInterface
    {
        public readonly string TargetIdentifier => CellArchetype?.ToString() ?? "NULL";

        public readonly string TargetName => CellArchetype?.Name ?? "NULL";

        /// <summary>Reads the kind's key and the number: "kinds/ice/ice 12".</summary>
        public static TargetCell Parse(string text)
        {
            var (kind, count) = ITargetInterface.Split(text);
            return new(Assets.Load<BaseCellArchetype>(kind), count);
        }

        public override readonly string ToString() => $"{CellArchetype?.Name}: x{RequiredCount}";
    }

    public override void OnSectionStart(BoardState board)
    {
        foreach (var target in GetTargets()) target.HiddenTargetCount = target.TargetObject.TargetArchetype!.CreateHiddenCount(board, inPlay: true);
    }

    public override void GetGoalPositions(BoardState board, List<GoalDestroyInfo> positions)
    {
        if (!HasGoalPositions) return;
        foreach (var cell in board.AllCells)
        {
            if (cell.State != CellState.Destroyed && IsPending(cell.CellArchetype))
                cell.CellArchetype.GetGoalDestroyPositions(cell, board, positions);
        }
    }

    public override GoalTarget? GetTarget(Cell cell) => Enabled ? FindTarget(cell.CellArchetype) : null;

    public override void CollectCell(Cell cell) => Count(cell.CellArchetype, cell);

    public override void OnCellDestroyed(Cell cell)
    {
        if (!cell.CellArchetype.CollectGoalWhenDamaged) CollectCell(cell);
    }

    public override void OnCellDamaged(Cell cell)
    {
        if (cell.CellArchetype.CollectGoalWhenDamaged) CollectCell(cell);
    }

    public override bool GoalAtPosition(BoardState board, BoardPosition position)
    {
        foreach (var cell in board.Cells.At(position))
            if (cell != null && CellRequired(cell, ignoreCompleted: false)) return true;
        return false;
    }

    public override bool CellRequired(Cell cell, bool ignoreCompleted) => IsRequired(cell.CellArchetype, ignoreCompleted);

    public override void UpgradeGoals(ILevelTileCell fromCell, BaseFactory toFactory, Match3Level level)
    {
        if (fromCell.Factory is Standard_CellFactory from) UpgradeTargets(from.CellArchetype, fromCell, toFactory, level);
    }

    public override ITargetInterface? AddToGoal(BaseFactory factory, int amount)
    {
        if (factory is not CellFactory cells) throw new ArgumentException("Invalid factory type!");
        return AddToTargets(cells.CellArchetype, amount);
    }

    public override string ToString() => "-Collect Cells Goal- " + base.ToString();

    protected override bool TryGetSort(TargetCell target, [MaybeNullWhen(false)] out BaseCellArchetype sort)
    {
        sort = target.CellArchetype;
        return sort != null;
    }

    // A target may ask for 0 cells: tiles lay them during play, and then raise the number.
    protected override bool Counts(TargetCell target) => true;

    protected override int GetSortHash(BaseCellArchetype sort) => LayoutHash.Of(sort.Name);

    protected override IGoalTargetObject CreateTargetObject(BaseCellArchetype sort, BoardState board) => new KindTargetObject(sort);

    protected override int GetHiddenCount(TargetCell target, BoardState board) => target.CellArchetype!.CreateHiddenCount(board);

    // Once enough cells are found, each further position adds only its first one.
    protected override int MeasureDistance(BaseCellArchetype sort, BoardState board, int required)
    {
        var cells = board.Cells;
        int distance = 0;
        int foundCount = 0;
        for (int x = 0; x < cells.Width; x++)
        {
            for (int y = 0; y < cells.Height; y++)
            {
                for (int layer = 0; layer < cells.Layers; layer++)
                {
                    // A larger cell is in every slot that it covers, but counts only at its anchor.
                    if (cells[x, y, layer] is not { } cell || cell.CellArchetype != sort || cell.Position != new CellPosition(x, y, layer)) continue;
                    distance += sort.GetGoalDistance(cell, board);
                    foundCount++;
                    if (foundCount >= required) break;
                }
            }
        }
        return distance;
    }

    protected override TargetCell CreateTarget(BaseCellArchetype? sort, int requiredCount, TargetCell earlier) => new(sort, requiredCount);

    protected override void WriteSort(Stream stream, BinarySerializeData data, BaseCellArchetype? sort) => data.WriteNullableReference(stream, sort);

    protected override BaseCellArchetype? ReadSort(Stream stream, BinarySerializeData data) => data.ReadNullableReference<BaseCellArchetype>(stream);
}

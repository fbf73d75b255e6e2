namespace Lumavale.Match3;

/// <summary>Clear a number of cells of given kinds.</summary>
public sealed class CollectCells_Goal : ComparableGoal<CollectCells_Goal.TargetCell>
{
    public record struct TargetCell(BaseCellArchetype? CellArchetype, int RequiredCount) : ITargetInterface
    {
        public readonly string TargetIdentifier => CellArchetype?.ToString() ?? "NULL";

        public readonly string TargetName => CellArchetype?.Name ?? "NULL";

        public override readonly string ToString() => $"{CellArchetype?.Name}: x{RequiredCount}";
    }

    public override int GoalPiecesRemaining => throw new NotImplementedException();

    public override void OnLevelStart(BoardState board) => throw new NotImplementedException();

    public override GoalTarget[] GetTargets() => throw new NotImplementedException();

    public override IEnumerable<string> GetTargetNames() => throw new NotImplementedException();

    public override void GetGoalPositions(BoardState board, List<GoalDestroyInfo> positions) => throw new NotImplementedException();

    public override bool GoalAtPosition(BoardState board, BoardPosition position) => throw new NotImplementedException();

    public override void InstantlyCompleteGoal() => throw new NotImplementedException();

    public override ITargetInterface? AddToGoal(BaseFactory factory, int amount) => throw new NotImplementedException();

    public override bool CompareTargetType(TargetCell first, TargetCell second) => first.CellArchetype == second.CellArchetype;

    public override object? GetTargetData(TargetCell target) => target.CellArchetype;
}

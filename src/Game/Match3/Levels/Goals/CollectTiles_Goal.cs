namespace Lumavale.Match3;

/// <summary>Clear a number of tiles of given kinds. The kind says whether a match, a removal or each hit counts.</summary>
public sealed class CollectTiles_Goal : ComparableGoal<CollectTiles_Goal.TargetTile>
{
    public record struct TargetTile(BaseTileArchetype? TileArchetype, int RequiredCount) : ITargetInterface
    {
        public readonly string TargetIdentifier => TileArchetype?.ToString() ?? "NULL";

        public readonly string TargetName => TileArchetype?.Name ?? "NULL";

        public override readonly string ToString() => $"{TileArchetype?.Name}: x{RequiredCount}";
    }

    public override int GoalPiecesRemaining => throw new NotImplementedException();

    public override void OnLevelStart(BoardState board) => throw new NotImplementedException();

    public override GoalTarget[] GetTargets() => throw new NotImplementedException();

    public override IEnumerable<string> GetTargetNames() => throw new NotImplementedException();

    public override void GetGoalPositions(BoardState board, List<GoalDestroyInfo> positions) => throw new NotImplementedException();

    public override GoalTarget? GetTarget(Tile tile) => GetTarget(tile.TileArchetype);

    public GoalTarget? GetTarget(BaseTileArchetype? kind) => throw new NotImplementedException();

    public override bool GoalAtPosition(BoardState board, BoardPosition position) => throw new NotImplementedException();

    public override void InstantlyCompleteGoal() => throw new NotImplementedException();

    public override ITargetInterface? AddToGoal(BaseFactory factory, int amount) => throw new NotImplementedException();

    public override bool CompareTargetType(TargetTile first, TargetTile second) => first.TileArchetype == second.TileArchetype;

    public override object? GetTargetData(TargetTile target) => target.TileArchetype;
}

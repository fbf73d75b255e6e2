namespace Lumavale.Match3;

/// <summary>Collect a number of pieces of given colours.</summary>
public sealed class CollectColourTiles_Goal : ComparableGoal<CollectColourTiles_Goal.TargetTile>
{
    public record struct TargetTile(TileColour Colour, int RequiredCount, int HiddenRequiredCount = 0) : ITargetInterface
    {
        public readonly string TargetIdentifier => Colour.ToString();

        public readonly string TargetName => Colour.ToString();

        public override readonly string ToString() => $"{Colour}: x{RequiredCount}";
    }

    public override int GoalPiecesRemaining => throw new NotImplementedException();

    public override void OnLevelStart(BoardState board) => throw new NotImplementedException();

    public override GoalTarget[] GetTargets() => throw new NotImplementedException();

    public override IEnumerable<string> GetTargetNames() => throw new NotImplementedException();

    public override void GetGoalPositions(BoardState board, List<GoalDestroyInfo> positions) => throw new NotImplementedException();

    public override bool GoalAtPosition(BoardState board, BoardPosition position) => throw new NotImplementedException();

    public override void InstantlyCompleteGoal() => throw new NotImplementedException();

    public override ITargetInterface? AddToGoal(BaseFactory factory, int amount) => throw new NotImplementedException();

    public override bool CompareTargetType(TargetTile first, TargetTile second) => first.Colour == second.Colour;

    public override object? GetTargetData(TargetTile target) => target.Colour;
}

namespace Lumavale.Match3;

/// <summary>Is never reached, and takes no piece: the player can go on for ever.</summary>
sealed class TestGoal : Goal
{
    readonly GoalTarget[] targets;

    public TestGoal() => targets = [new(this, new Nothing(), 1, 0)];

    public override int GoalPiecesRemaining => 1;

    public override IEnumerable<ITargetInterface> GoalSavedTargets => [];

    public override void OnLevelStart(BoardState board) { }

    public override GoalTarget[] GetTargets() => targets;

    public override IEnumerable<string> GetTargetNames() => [];

    public override void GetGoalPositions(BoardState board, List<GoalDestroyInfo> positions) { }

    public override bool GoalAtPosition(BoardState board, BoardPosition position) => false;

    public override void InstantlyCompleteGoal() => targets[0].CurrentCount = 1;

    public override ITargetInterface? AddToGoal(BaseFactory factory, int amount) => null;

    public override bool ValidateAgainst(IReadOnlyList<Goal?> goals, GoalValidationWrapper otherGoal, bool strict, List<string>? errors, bool fixGoal) => true;

    sealed class Nothing : IGoalTargetObject
    {
        public string TargetName => "Nothing";

        public BaseArchetype? TargetArchetype => null;

        public string CollectedEvent => "";
    }
}

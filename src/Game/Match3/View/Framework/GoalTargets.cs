namespace Lumavale.Match3.View;

/// <summary>Finds the goal that a piece belongs to. It has been counted by then, so a goal that has just come to its end still takes it.</summary>
static class GoalTargets
{
    public static GoalTarget? FindTarget(this BoardController boardController, Tile tile)
    {
        foreach (var goal in boardController.Goals)
            if (goal.GetTarget(tile) is { } target && target.CurrentCount <= target.TargetCount) return target;
        return null;
    }

    public static GoalTarget? FindTarget(this BoardController boardController, Cell cell)
    {
        foreach (var goal in boardController.Goals)
            if (goal.GetTarget(cell) is { } target && target.CurrentCount <= target.TargetCount) return target;
        return null;
    }
}

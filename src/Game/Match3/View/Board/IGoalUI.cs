using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>The goals as a level's screen shows them. Collected pieces fly there, so what it shows lags behind what the goals have counted.</summary>
public interface IGoalUI
{
    /// <summary>True when the screen shows all goals as complete.</summary>
    bool AllGoalsShownCompleted { get; }

    /// <summary>The place of the target's icon in the world; zero when it has none.</summary>
    Vector2 GetGoalTargetPosition(GoalTarget target);

    /// <summary>The place of the moves counter in the world.</summary>
    Vector2 GetTurnTargetPosition();

    /// <summary>Counts a collected piece that has arrived, and shows the new number.</summary>
    void IncrementGoal(GoalTarget target);

    /// <summary>Counts a collected piece that is on its way, and returns how many have set out so far. The number on the screen stays.</summary>
    int IncrementGoalCount(GoalTarget target);

    void RefreshTargetCount(GoalTarget target);

    /// <summary>Shows the goals that count now, and hides all others.</summary>
    void UpdateVisibleGoals();

    /// <summary>How many pieces have arrived, even where the screen shows how many are left.</summary>
    int GetDisplayedCount(GoalTarget target);
}

using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>The goals as a level's screen shows them. Collected pieces fly there, so what it shows lags behind what the goals have counted.</summary>
public interface IGoalUI
{
    /// <summary>Nothing remains to be collected, as far as the player can see.</summary>
    bool AllGoalsShownCompleted { get; }

    /// <summary>The place of the target's icon in the world; zero when it has none.</summary>
    Vector2 GetGoalTargetPosition(GoalTarget target);

    /// <summary>The place of the moves counter in the world.</summary>
    Vector2 GetTurnTargetPosition();

    /// <summary>A collected piece has arrived: shows one less.</summary>
    void IncrementGoal(GoalTarget target);

    /// <summary>A collected piece is on its way. Answers how many have been so far; the number on the screen stays.</summary>
    int IncrementGoalCount(GoalTarget target);

    void RefreshTargetCount(GoalTarget target);

    /// <summary>Shows the goals that count now, and hides all others.</summary>
    void UpdateVisibleGoals();

    int GetDisplayedCount(GoalTarget target);
}

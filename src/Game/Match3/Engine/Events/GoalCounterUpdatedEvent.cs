namespace Lumavale.Match3;

/// <summary>A goal's counter shows another number. The step grows while pieces arrive in quick succession.</summary>
public readonly record struct GoalCounterUpdatedEvent(int Step);

namespace Lumavale.Match3;

/// <summary>A goal's counter shows another number.</summary>
public readonly record struct GoalCounterUpdatedEvent;

namespace Lumavale.Match3;

/// <summary>A goal asks for another number of pieces than before.</summary>
public readonly record struct GoalTargetChangedEvent(GoalTarget Target);

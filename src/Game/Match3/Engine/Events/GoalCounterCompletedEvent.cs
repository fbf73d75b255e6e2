namespace Lumavale.Match3;

/// <summary>A goal's counter has come to its end on the screen.</summary>
public readonly record struct GoalCounterCompletedEvent
{
    /// <summary>Always the same: counters that end in the same frame are heard as one.</summary>
    public override int GetHashCode() => 1001;
}

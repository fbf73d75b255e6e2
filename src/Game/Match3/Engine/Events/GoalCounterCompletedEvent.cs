namespace Lumavale.Match3;

/// <summary>A goal's counter has come to its end on the screen.</summary>
public readonly record struct GoalCounterCompletedEvent
{
    /// <summary>All are equal to who counts messages by their hash.</summary>
    public override int GetHashCode() => 1001;
}

namespace Lumavale.Match3;

/// <summary>A goal's counter has come to its end on the screen.</summary>
public readonly record struct GoalCounterCompletedEvent
{
    /// <summary>The same for all, so that whoever counts messages by their hash counts these together.</summary>
    public override int GetHashCode() => 1001;
}

namespace Lumavale.Match3;

/// <summary>The part of a board that is in play at one time. When all its conditions allow it, play goes on to the next section.</summary>
public sealed class LevelSection(BoardPosition position)
{
    public LevelSection() : this(default) { }

    /// <summary>The corner with the smallest X and Y. Y grows upward in a level, and downward on a board.</summary>
    public BoardPosition Position { get; set; } = position;

    public SectionProgressionCondition?[] ProgressionConditions { get; set; } = [];

    /// <summary>The corners of the part in play, which the board works out once from <see cref="BoardState.SectionSize"/>.</summary>
    internal (BoardPosition Min, BoardPosition Max)? Bounds { get; set; }

    /// <summary>The same corners with the section's border.</summary>
    internal (BoardPosition Min, BoardPosition Max)? BorderBounds { get; set; }

    public void OnLevelStart(BoardController controller)
    {
        foreach (var condition in ProgressionConditions) condition?.OnLevelStart(controller);
    }

    public void OnActivated(BoardController controller)
    {
        foreach (var condition in ProgressionConditions) condition?.OnActivated(controller);
    }

    public void OnDeactivated(BoardController controller)
    {
        foreach (var condition in ProgressionConditions) condition?.OnDeactivated(controller);
    }

    public bool CanProgress(BoardController controller)
    {
        foreach (var condition in ProgressionConditions)
            if (condition?.CanProgress(controller) == false) return false;
        return true;
    }

    /// <summary>A copy for another board. Its conditions refer to that board's goals: <paramref name="copies"/> gives the copy of each goal.</summary>
    public LevelSection Clone(BoardPosition newPosition, IReadOnlyDictionary<Goal, Goal> copies) => new(newPosition)
    {
        ProgressionConditions = [.. ProgressionConditions.OfType<SectionProgressionCondition>().Select(condition => condition.Clone(copies))],
    };
}

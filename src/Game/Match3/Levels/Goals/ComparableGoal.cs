namespace Lumavale.Match3;

/// <summary>A goal with a list of authored targets of one record class, which can be checked against what a level supplies.</summary>
public abstract class ComparableGoal<T> : Goal where T : struct, ITargetInterface
{
    public List<T> Targets { get; set; } = [];

    public override IEnumerable<ITargetInterface> GoalSavedTargets => Targets.Cast<ITargetInterface>();

    /// <summary>Both records name the same kind.</summary>
    public abstract bool CompareTargetType(T first, T second);

    /// <summary>The kind that the record names.</summary>
    public abstract object? GetTargetData(T target);

    public override bool ValidateAgainst(
        IReadOnlyList<Goal?> goals, GoalValidationWrapper otherGoal, bool strict, List<string>? errors, bool fixGoal) =>
        throw new NotImplementedException();
}

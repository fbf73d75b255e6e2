namespace Lumavale.Match3;

/// <summary>A goal that holds what a level can supply, against which the level's own goals are checked.</summary>
public sealed class GoalValidationWrapper(Goal goal)
{
    public Goal Goal { get; } = goal;

    /// <summary>By the identifier of the target.</summary>
    public Dictionary<string, ContributionType> ContributionTypes { get; } = [];

    /// <summary>The freer of two supplies; a missing one takes the other.</summary>
    public static ContributionType GetMaxContribution(ContributionType? one, ContributionType? two) =>
        (ContributionType)Math.Max((int)(one ?? ContributionType.Standard), (int)(two ?? ContributionType.Standard));
}

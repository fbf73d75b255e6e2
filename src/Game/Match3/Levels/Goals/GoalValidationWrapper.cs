namespace Lumavale.Match3;

/// <summary>What a level can supply, in the form of a goal. The level's own goals are checked against it.</summary>
public sealed class GoalValidationWrapper(Goal goal)
{
    public Goal Goal { get; } = goal;

    /// <summary>How many pieces the level supplies for each target, by the target's identifier.</summary>
    public Dictionary<string, ContributionType> ContributionTypes { get; } = [];

    /// <summary>The more generous of two supplies; null counts as <see cref="ContributionType.Standard"/>.</summary>
    public static ContributionType GetMaxContribution(ContributionType? one, ContributionType? two) =>
        (ContributionType)Math.Max((int)(one ?? ContributionType.Standard), (int)(two ?? ContributionType.Standard));
}

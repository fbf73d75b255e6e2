namespace Lumavale.Match3;

/// <summary>
/// What one entry of a level contributes to goals of the class <see cref="GoalType"/>: the number of pieces, and the factory that tells their kind.
/// </summary>
public readonly record struct GoalContributionInfo(Type GoalType, int Contribution, ContributionType ContributionType, BaseFactory Factory);

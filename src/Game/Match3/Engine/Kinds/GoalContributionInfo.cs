namespace Lumavale.Match3;

/// <summary>How many pieces of a class of goal one entry of a level can deliver, and the factory under which they are filed.</summary>
public readonly record struct GoalContributionInfo(Type GoalType, int Contribution, ContributionType ContributionType, BaseFactory Factory);

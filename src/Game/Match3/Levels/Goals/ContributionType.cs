namespace Lumavale.Match3;

/// <summary>How many pieces a level supplies: exactly as many as its goal asks for, at least as many, or any number.</summary>
public enum ContributionType { Standard = 0, MoreThanNeeded = 1, Infinite = 2 }

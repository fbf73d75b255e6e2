namespace Lumavale.Match3;

/// <summary>A level supplies exactly, at least, or any number of pieces.</summary>
public enum ContributionType { Standard = 0, MoreThanNeeded = 1, Infinite = 2 }

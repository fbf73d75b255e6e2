namespace Lumavale.Match3;

/// <summary>The new board has come to its place.</summary>
public readonly record struct Match3BoardSlideInComplete;

namespace Lumavale.Match3;

/// <summary>The moves of the level come to an end.</summary>
public readonly record struct FewMovesLeftEvent(int Left);

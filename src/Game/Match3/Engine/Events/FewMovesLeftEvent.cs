namespace Lumavale.Match3;

/// <summary>A move was used up, and only a few are left.</summary>
public readonly record struct FewMovesLeftEvent(int Left);

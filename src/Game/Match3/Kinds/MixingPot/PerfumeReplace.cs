namespace Lumavale.Match3;

/// <summary>A pot has placed a piece.</summary>
public readonly record struct PerfumeReplace;

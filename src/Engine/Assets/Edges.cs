namespace Lumavale.Engine;

/// <summary>Four distances from the edges of a rectangle.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom);

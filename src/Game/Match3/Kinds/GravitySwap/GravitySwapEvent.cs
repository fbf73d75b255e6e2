namespace Lumavale.Match3;

/// <summary>The player sees that gravity has turned.</summary>
public readonly record struct GravitySwapEvent;

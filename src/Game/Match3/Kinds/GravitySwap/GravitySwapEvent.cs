namespace Lumavale.Match3;

/// <summary>Gravity has turned, as far as the player can see.</summary>
public readonly record struct GravitySwapEvent;

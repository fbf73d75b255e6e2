using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>The piece of ribbon at the position is tugged by the offset; without one it is where the tug comes from.</summary>
public readonly record struct RibbonGroupJiggleEvent(float Duration, float BaseStrength, BoardPosition Position, Vector2 BounceOffset);

using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>The piece of ribbon at the position is tugged by the offset. The piece where the tug began has the offset zero.</summary>
public readonly record struct RibbonGroupJiggleEvent(float Duration, float BaseStrength, BoardPosition Position, Vector2 BounceOffset);

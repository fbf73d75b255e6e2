using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// The piece of ribbon at the position is tugged by the offset. Where the tug began, the offset is zero, and the piece shakes with the base strength.
/// </summary>
public readonly record struct RibbonGroupJiggleEvent(float Duration, float BaseStrength, BoardPosition Position, Vector2 BounceOffset);

using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// Flies something to a goal or, with <see cref="SkipFlyout"/>, only changes its number. What the goal counts by itself needs no event.
/// </summary>
public readonly record struct GoalFlyoutEvent(
    Picture? FlyoutSprite, Vector2 StartPosition, Vector2 StartScale, float StartRotation, GoalTarget Target, CancellationToken CancellationToken, bool SkipFlyout);

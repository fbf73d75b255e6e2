using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>A collected piece is on its way to its goal or, with <see cref="SkipFlyout"/>, counts at once.</summary>
public readonly record struct GoalFlyoutEvent(
    Picture? FlyoutSprite, Vector2 StartPosition, Vector2 StartScale, float StartRotation, GoalTarget Target, CancellationToken CancellationToken, bool SkipFlyout);

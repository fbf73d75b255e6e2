using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// Asks for an icon to fly to a goal or, with <see cref="SkipFlyout"/>, only for a change of the goal's number. Pieces that the goal counts by itself need
/// no event, so nobody sends it yet.
/// </summary>
public readonly record struct GoalFlyoutEvent(
    Picture? FlyoutSprite, Vector2 StartPosition, Vector2 StartScale, float StartRotation,
    GoalTarget Target, CancellationToken CancellationToken, bool SkipFlyout);

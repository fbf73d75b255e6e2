using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>The trail that a flying icon draws.</summary>
public enum Match3FlyoutPFX { DefaultFlyout = 0, MailboxFlyout = 1 }

/// <summary>Places what flies, in each frame of its flight.</summary>
/// <param name="rotation">In degrees.</param>
/// <param name="flyoutTime">Seconds since the flight began; the next one is its share of the whole, from 0 to 1.</param>
/// <param name="flyingObject">None when the flight has no icon.</param>
public delegate void TransformOverrideDelegate(
    Vector2 position, float rotation, Vector2 scale, float flyoutTime, float normalizedFlyoutTime, SceneObject? flyingObject);

/// <summary>How an icon flies from the board to where it is counted. Places are in the world, times in seconds.</summary>
public readonly record struct FlyoutParams()
{
    public Picture? Icon { get; init; }

    public Vector2 StartPosition { get; init; }

    public Vector2 EndPosition { get; init; }

    public Vector2 StartScale { get; init; } = Vector2.One;

    /// <summary>In degrees.</summary>
    public float StartRotation { get; init; }

    public CancellationToken CancellationToken { get; init; }

    public Match3FlyoutPFX Match3FlyoutPFXType { get; init; }

    public TransformOverrideDelegate? OverridePositionSetter { get; init; }

    /// <summary>The flight is over, whether or not it has come to its end.</summary>
    public Action? Ended { get; init; }

    /// <summary>Else nothing flies but what <see cref="OverridePositionSetter"/> moves.</summary>
    public bool CreateObject => Icon != null;

    /// <summary>Where the flight swings out to; none: to one side of its way.</summary>
    public Vector2? InitialDirection { get; init; }

    /// <summary>Before it flies, the icon may come forward and rest a while.</summary>
    public float StartIntroTime { get; init; }

    public float StartPauseTime { get; init; }

    public Vector2 StartIntroOffset { get; init; }

    public Curve StartIntroPositionCurve { get; init; }

    public Curve StartIntroScaleCurve { get; init; }
}

using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>The trail that a flying icon draws.</summary>
public enum Match3FlyoutPFX { DefaultFlyout = 0, MailboxFlyout = 1 }

/// <summary>Places whatever flies. Called in each frame of a flight.</summary>
/// <param name="rotation">Degrees.</param>
/// <param name="flyoutTime">Seconds since the flight began.</param>
/// <param name="normalizedFlyoutTime">The share of the flight that is over, from 0 to 1.</param>
/// <param name="flyingObject">Null when the flight has no icon.</param>
public delegate void TransformOverrideDelegate(
    Vector2 position, float rotation, Vector2 scale, float flyoutTime, float normalizedFlyoutTime, SceneObject? flyingObject);

/// <summary>How an icon flies from the board to where it is counted. Places are in the world, times in seconds.</summary>
public readonly record struct FlyoutParams()
{
    public Picture? Icon { get; init; }

    public Vector2 StartPosition { get; init; }

    public Vector2 EndPosition { get; init; }

    public Vector2 StartScale { get; init; } = Vector2.One;

    /// <summary>Degrees.</summary>
    public float StartRotation { get; init; }

    public CancellationToken CancellationToken { get; init; }

    public Match3FlyoutPFX Match3FlyoutPFXType { get; init; }

    public TransformOverrideDelegate? OverridePositionSetter { get; init; }

    /// <summary>Called when the flight is over, also if it was broken off.</summary>
    public Action? Ended { get; init; }

    /// <summary>True when an icon flies. Otherwise only <see cref="OverridePositionSetter"/> moves something.</summary>
    public bool CreateObject => Icon != null;

    /// <summary>The direction in which the flight swings out; null for the right, seen along its way.</summary>
    public Vector2? InitialDirection { get; init; }

    /// <summary>How long the icon comes forward before it flies. Then it rests for <see cref="StartPauseTime"/>.</summary>
    public float StartIntroTime { get; init; }

    public float StartPauseTime { get; init; }

    /// <summary>The way by which the icon comes forward to <see cref="StartPosition"/>.</summary>
    public Vector2 StartIntroOffset { get; init; }

    public Curve StartIntroPositionCurve { get; init; }

    public Curve StartIntroScaleCurve { get; init; }
}

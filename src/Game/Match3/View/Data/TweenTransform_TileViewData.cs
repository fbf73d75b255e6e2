using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// Where the picture of a tile is, in cells of the board container (board (x, y) lies at (x, -y)), and what moves it: a tween, a pulse or
/// a fall. <see cref="TweenTransform_TileViewArchetype{TileType, TileViewType}"/> drives it.
/// </summary>
public class TweenTransform_TileViewData : TileViewData
{
    /// <summary>Squared; what moves less does not move.</summary>
    const float SmallestStep = 9.99999944e-11f;

    Vector2 position, scale;

    public Vector2 Position { get => position; set => Change(ref position, value); }

    public Vector2 Scale { get => scale; set => Change(ref scale, value); }

    /// <summary>
    /// How far the picture stands beside <see cref="Position"/> for a moment, whatever moves the view meanwhile. <see cref="BoardUI.Place"/> adds it up.
    /// </summary>
    public Vector2 Offset { get; set; }

    /// <summary>How much larger than <see cref="Scale"/> the picture is, when the piece stands out.</summary>
    public float Growth { get; set; } = 1;

    /// <summary>Position or scale differ from <see cref="Transform"/>.</summary>
    public bool TransformChanged { get; set; }

    /// <summary>Position and scale in one, as of the last frame.</summary>
    public Matrix3x2 Transform { get; set; } = Matrix3x2.Identity;

    // ---- Tweens and pulses ----

    public Tween ActiveTween { get; set; }

    /// <summary>The running tween jumps to its end when something else begins; else it stops where it is.</summary>
    public bool CompleteLastTween { get; set; }

    /// <summary>The view does not go home to its cell in the first frames after a swap.</summary>
    public int LastTweenCompleteFrame { get; set; }

    public CancellationTokenSource? LerpAnimationCancellationSource { get; set; }

    /// <summary>A hint moves the view, frame by frame.</summary>
    public bool LerpAnimationActive { get; set; }

    /// <summary>A swap waits with its movement until this is cleared: something else is shown first.</summary>
    public bool DelaySwapVisuals { get; set; }

    /// <summary>Matched or destroyed; it takes part in nothing any more.</summary>
    public bool Destroyed { get; set; }

    // ---- Falls ----

    public bool Falling { get; set; }

    /// <summary>Ends when the view has come to the end of its whole fall.</summary>
    public TaskCompletionSource? FallingCompletionSource { get; set; }

    /// <summary>Where the present leg of the fall ends, and the unit step towards it.</summary>
    public Vector2 FallPosition { get; set; }

    public Vector2 FallDirection { get; set; }

    public bool FallingDiagonally { get; set; }

    /// <summary>The view has begun to move; before that it waits for the tile ahead.</summary>
    public bool FallStarted { get; set; }

    /// <summary>When it began to move.</summary>
    public double FallTime { get; set; }

    /// <summary>Seconds of falling: they decide the speed.</summary>
    public float FallDuration { get; set; }

    /// <summary>The board's tick in which the fall last went on. It does so once a tick.</summary>
    public uint FallUpdateTick { get; set; }

    /// <summary>It is looking for the tile ahead of it. Whoever finds it then follows in a circle.</summary>
    internal bool LooksAhead { get; set; }

    /// <summary>Further legs, in their order.</summary>
    public readonly Queue<Vector2> QueuedFalls = new();

    /// <summary>The edge of the cell at which the view vanishes into a portal, or has come out of one. It is the smaller, the nearer it is to that.</summary>
    internal Vector2? Opening { get; set; }

    /// <summary>On the way into a portal: where the view comes out, and the middle of the cell there.</summary>
    internal (Vector2 Opening, Vector2 Target)? Beyond { get; set; }

    /// <summary>A new tile begins so far behind its place, to follow the one ahead at its distance.</summary>
    public float SpawnPositionOffset;

    /// <summary>The view cannot be seen until its fall has passed <see cref="TileFallHidePosition"/>.</summary>
    public bool UseTileFallHidePosition;

    public Vector2 TileFallHidePosition;

    /// <summary>Counts landings, so that only the last one is shown.</summary>
    public int LandID { get; set; }

    /// <summary>Brings what is drawn to where it belongs. This can be done at any time, and again.</summary>
    public virtual void Show() { }

    /// <summary>Ends what moves the view now. It jumps to the end of that if <see cref="CompleteLastTween"/> is set and nothing forces it to stop at once.</summary>
    public void EndCurrentAnimation(bool forceKillTween)
    {
        var complete = CompleteLastTween && !forceKillTween;
        if (Falling)
        {
            if (complete) Position = FallPosition;
            EndFall();
        }
        LerpAnimationCancellationSource?.Cancel();
        if (!ActiveTween.IsActive) return;
        ActiveTween.Kill(complete);
        ActiveTween = default;
    }

    /// <summary>Whoever waits for the fall goes on.</summary>
    public void EndFall()
    {
        Falling = false;
        QueuedFalls.Clear();
        if (Beyond is { } beyond) Position = beyond.Target;
        LeavePortal();
        FallingCompletionSource?.TrySetResult();
    }

    internal void LeavePortal()
    {
        if (Opening != null) (Opening, Beyond, Scale) = (null, null, Vector2.One);
    }

    void Change(ref Vector2 field, Vector2 value)
    {
        TransformChanged |= Vector2.DistanceSquared(field, value) >= SmallestStep;
        field = value;
    }
}

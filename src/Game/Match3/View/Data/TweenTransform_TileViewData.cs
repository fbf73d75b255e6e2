using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// Where the picture of a tile is, in cells of the board container (board (x, y) lies at (x, -y)), and what moves it: a tween, a pulse or
/// a fall. <see cref="TweenTransform_TileViewArchetype{TileType, TileViewType}"/> drives it.
/// </summary>
public class TweenTransform_TileViewData : TileViewData
{
    /// <summary>The shortest distance that counts as a change.</summary>
    const float SmallestStep = 1e-5f;

    Vector2 position, scale;

    public Vector2 Position { get => position; set => Change(ref position, value); }

    public Vector2 Scale { get => scale; set => Change(ref scale, value); }

    /// <summary>
    /// How far the picture is displaced from <see cref="Position"/> for a moment. <see cref="BoardUI.Place"/> adds up everything that displaces it.
    /// </summary>
    public Vector2 Offset { get; set; }

    /// <summary>Factor by which the picture is larger than <see cref="Scale"/>, while the piece stands out.</summary>
    public float Growth { get; set; } = 1;

    /// <summary>True when position or scale have changed since <see cref="Transform"/> was set.</summary>
    public bool TransformChanged { get; set; }

    /// <summary>Position and scale in one, as of the last frame.</summary>
    public Matrix3x2 Transform { get; set; } = Matrix3x2.Identity;

    // ---- Tweens and pulses ----

    public Tween ActiveTween { get; set; }

    /// <summary>True when the running movement jumps to its end as something else begins. Otherwise it stops where it is.</summary>
    public bool CompleteLastTween { get; set; }

    /// <summary>The frame in which the last swap ended. The view does not return to its cell in the first frames after that.</summary>
    public int LastTweenCompleteFrame { get; set; }

    public CancellationTokenSource? LerpAnimationCancellationSource { get; set; }

    /// <summary>True while a hint moves the view, frame by frame.</summary>
    public bool LerpAnimationActive { get; set; }

    /// <summary>True while a swap waits with its movement, because something else is shown first.</summary>
    public bool DelaySwapVisuals { get; set; }

    /// <summary>True when the tile was matched or destroyed. Its view then plays no further animations.</summary>
    public bool Destroyed { get; set; }

    // ---- Falls ----

    public bool Falling { get; set; }

    /// <summary>Ends when the view has come to the end of its whole fall.</summary>
    public TaskCompletionSource? FallingCompletionSource { get; set; }

    /// <summary>Where the present leg of the fall ends. <see cref="FallDirection"/> is the unit step towards it.</summary>
    public Vector2 FallPosition { get; set; }

    public Vector2 FallDirection { get; set; }

    public bool FallingDiagonally { get; set; }

    /// <summary>True once the view has begun to move. Before that it waits for the tile ahead.</summary>
    public bool FallStarted { get; set; }

    /// <summary>The time at which the view began to move.</summary>
    public double FallTime { get; set; }

    /// <summary>Seconds since the fall began, which decide its speed. While this is negative, the view still waits.</summary>
    public float FallDuration { get; set; }

    /// <summary>The board's tick in which the view last moved on. The view moves on once a tick.</summary>
    public uint FallUpdateTick { get; set; }

    /// <summary>True while the view looks for the tile ahead of it. Views that found each other then would follow in a circle.</summary>
    internal bool LooksAhead { get; set; }

    /// <summary>Where the further legs end, in their order.</summary>
    public readonly Queue<Vector2> QueuedFalls = new();

    /// <summary>
    /// The edge at which the view vanishes into a portal or has come out of one; null elsewhere. The nearer the view is to this edge, the smaller it is.
    /// </summary>
    internal Vector2? Opening { get; set; }

    /// <summary>On the way into a portal, the edge where the view comes out and the middle of the cell there; null otherwise.</summary>
    internal (Vector2 Opening, Vector2 Target)? Beyond { get; set; }

    /// <summary>How far behind its place a new tile begins, in cells, so that it follows the one ahead at the right distance.</summary>
    public float SpawnPositionOffset;

    /// <summary>True while the view stays hidden until its fall has passed <see cref="TileFallHidePosition"/>.</summary>
    public bool UseTileFallHidePosition;

    public Vector2 TileFallHidePosition;

    /// <summary>Counts landings, so that only the last one is shown.</summary>
    public int LandID { get; set; }

    /// <summary>Moves what is drawn to where it belongs. It can be called at any time.</summary>
    public virtual void Show() { }

    /// <summary>
    /// Ends the view's movement. With <see cref="CompleteLastTween"/> the view jumps to the end of it, unless <paramref name="forceKillTween"/> is true.
    /// </summary>
    public void EndCurrentAnimation(bool forceKillTween)
    {
        bool complete = CompleteLastTween && !forceKillTween;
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

    /// <summary>Ends the fall, so that whatever waits for it goes on.</summary>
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
        if (Opening == null) return;
        Opening = null;
        Beyond = null;
        Scale = Vector2.One;
    }

    void Change(ref Vector2 field, Vector2 value)
    {
        TransformChanged |= Vector2.DistanceSquared(field, value) >= SmallestStep * SmallestStep;
        field = value;
    }
}

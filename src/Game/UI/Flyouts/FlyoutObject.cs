using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// Flies objects to a target and tells of each arrival. It is a field of whoever needs it. A run copies its template, or takes what
/// the owner hands in; what a cancelled run leaves in the air moves on with the next one.
/// </summary>
public sealed class FlyoutObject
{
    readonly Queue<ParticleObject?> emitQueue = [];
    readonly Queue<ParticleObject> activeObjects = [];
    bool emitting;
    int emitCount;

    public SceneObject? FlyoutTemplate { get; set; }

    public float FlyTime { get; set; } = 1;

    /// <summary>The larger, the longer an object lingers before it hurries to its target.</summary>
    public float FlyEasing { get; set; } = 3;

    /// <summary>The size over the flight; none leaves it alone.</summary>
    public Curve SizeCurve { get; set; }

    /// <summary>The share of the way over the flight, in place of <see cref="FlyEasing"/>.</summary>
    public Curve PositionCurve { get; set; }

    /// <summary>With a <see cref="PositionCurve"/>: how far the way bows to its left, as a share of its length.</summary>
    public float Arc { get; set; }

    /// <summary>Seconds from one copy of the template to the next.</summary>
    public float EmitCooldown { get; set; }

    public SceneObject? Parent { get; set; }

    public SceneObject? StartTarget { get; set; }

    public SceneObject? EndTarget { get; set; }

    /// <summary>With each arrival: how many have arrived, and of how many. A cancelled run tells that all have.</summary>
    [NotAuthored]
    public Action<int, int>? OnParticlesDestroyed { get; set; }

    /// <summary>Completes when all have arrived. While a run still emits, that one takes on the amount, and this call completes at once.</summary>
    /// <param name="customEmit">Nothing is copied: the owner hands in so many objects or empty slots.</param>
    /// <param name="onEmit">Hears of each object that sets out, with its number from 1.</param>
    public async Task SpawnFlyoutObjects(int amount, bool customEmit = false, Action<int, SceneObject>? onEmit = null, CancellationToken cancellationToken = default)
    {
        var start = RequireTargets(StartTarget, EndTarget);
        if (emitting)
        {
            emitCount += amount;
            return;
        }

        var (emitted, arrived, cooldown) = (0, 0, EmitCooldown);
        (emitting, emitCount) = (true, amount);
        try
        {
            while (!cancellationToken.IsCancellationRequested && emitted < emitCount)
            {
                if (emitQueue.Count == 0 && !customEmit && cooldown >= EmitCooldown)
                {
                    EmitCopy(start);
                    cooldown -= EmitCooldown;
                }
                while (emitQueue.TryDequeue(out var entry))
                {
                    emitted++;
                    if (entry == null) continue;
                    activeObjects.Enqueue(entry);
                    onEmit?.Invoke(emitted, entry.Object);
                }
                LerpParticlesToTarget(amount, ref arrived);
                await Wait.NextFrame(cancellationToken).OrCancelled();
                cooldown += Time.Delta;
            }
        }
        finally { emitting = false; }

        amount = emitCount;
        while (!cancellationToken.IsCancellationRequested)
        {
            if (activeObjects.Count == 0) return;
            LerpParticlesToTarget(amount, ref arrived);
            await Wait.NextFrame(cancellationToken).OrCancelled();
        }
        OnParticlesDestroyed?.Invoke(amount, amount);
    }

    /// <summary>The object flies from where it is, with the running or the next run.</summary>
    /// <param name="autoDestroy">Off: it is only switched off when it arrives.</param>
    public void Emit(SceneObject flying, SceneObject? endTarget = null, bool autoDestroy = true, Action? onDestroy = null) =>
        Emit(new ParticleObject(flying) { EndTarget = endTarget, DestroyOnEnd = autoDestroy, OnDestroy = onDestroy });

    public void Emit(ParticleObject entry)
    {
        UpdateActiveObject(entry);
        emitQueue.Enqueue(entry);
    }

    /// <summary>Counts as one of the amount, and flies nothing.</summary>
    public void EmitNull() => emitQueue.Enqueue(null);

    /// <summary>The start of a flight that has both its ends.</summary>
    internal static SceneObject RequireTargets(SceneObject? start, SceneObject? end) =>
        !end.Exists() ? throw new InvalidOperationException("EndTarget not set on FlyoutParticles")
        : start.Exists() ? start : throw new InvalidOperationException("StartTarget not set on FlyoutParticles");

    void EmitCopy(SceneObject start)
    {
        var copy = (FlyoutTemplate ?? throw new InvalidOperationException("FlyoutTemplate not set on FlyoutObject")).Instantiate(Parent, active: true);
        copy.Position = start.Position;
        Emit(copy);
    }

    void LerpParticlesToTarget(int amount, ref int arrived)
    {
        foreach (var entry in activeObjects)
        {
            entry.LifeTime += Time.Delta;
            if (entry.Object.Exists()) Move(entry);
        }
        while (activeObjects.TryPeek(out var oldest) && oldest.LifeTime >= FlyTime)
        {
            activeObjects.Dequeue();
            if (oldest.DestroyOnEnd) oldest.Object.Destroy();
            else oldest.Object.SetActive(false);
            arrived++;
            oldest.OnDestroy?.Invoke();
            OnParticlesDestroyed?.Invoke(arrived, amount);
        }
    }

    void Move(ParticleObject entry)
    {
        var (target, time) = ((entry.EndTarget ?? EndTarget)?.Position ?? default, entry.LifeTime / FlyTime);
        if (PositionCurve.IsEmpty) entry.Object.Position = Vector2.Lerp(entry.Object.Position, target, Math.Clamp(MathF.Pow(time, FlyEasing), 0, 1));
        else
        {
            var (way, share) = (target - entry.StartPosition, PositionCurve.Evaluate(time));
            entry.Object.Position = entry.StartPosition + way * share + new Vector2(-way.Y, way.X) * (4 * Arc * share * (1 - share));
        }
        UpdateActiveObject(entry);
    }

    void UpdateActiveObject(ParticleObject entry)
    {
        if (SizeCurve.IsEmpty) return;
        var size = entry.StartScale * SizeCurve.Evaluate(entry.LifeTime / FlyTime);
        if (entry.StartScale == Vector2.One) entry.Object.LocalScale = size;
        else entry.Object.Scale = size;
    }

    /// <summary>One object on its way.</summary>
    public sealed record ParticleObject(SceneObject Object)
    {
        public float LifeTime { get; set; }

        public Vector2 StartPosition { get; init; } = Object.Position;

        /// <summary>None: the fly-out's.</summary>
        public SceneObject? EndTarget { get; init; }

        /// <summary>What the size curve multiplies: a scale in the world, or one for the object's own.</summary>
        public Vector2 StartScale { get; init; } = Vector2.One;

        public bool DestroyOnEnd { get; init; } = true;

        public Action? OnDestroy { get; init; }
    }
}

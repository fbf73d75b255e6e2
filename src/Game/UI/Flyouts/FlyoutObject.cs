using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// Flies objects to a target, and reports each arrival. A run copies <see cref="FlyoutTemplate"/>, or flies the objects that its owner emits. Objects that a
/// cancelled run leaves in the air move on with the next run.
/// </summary>
public sealed class FlyoutObject
{
    readonly Queue<ParticleObject?> emitQueue = [];
    readonly Queue<ParticleObject> activeObjects = [];
    bool emitting;
    int emitCount;

    public SceneObject? FlyoutTemplate { get; set; }

    public float FlyTime { get; set; } = 1;

    /// <summary>The higher this is, the slower an object starts, and the faster it reaches its target.</summary>
    public float FlyEasing { get; set; } = 3;

    /// <summary>The size over the time of the flight. An empty curve doesn't change the size.</summary>
    public Curve SizeCurve { get; set; }

    /// <summary>The share of the way over the time of the flight. Unless it is empty, it replaces <see cref="FlyEasing"/>.</summary>
    public Curve PositionCurve { get; set; }

    /// <summary>How far the path bends to its left, as a share of its length. It needs a <see cref="PositionCurve"/>.</summary>
    public float Arc { get; set; }

    /// <summary>Seconds from one copy of the template to the next.</summary>
    public float EmitCooldown { get; set; }

    public SceneObject? Parent { get; set; }

    public SceneObject? StartTarget { get; set; }

    public SceneObject? EndTarget { get; set; }

    /// <summary>
    /// Called at each arrival, with the number of objects that have arrived and the number in all. A cancelled run reports that all have arrived.
    /// </summary>
    [NotAuthored]
    public Action<int, int>? OnParticlesDestroyed { get; set; }

    /// <summary>
    /// Flies objects, and completes when all have arrived. While another run still emits, the amount is added to that run, and this call completes at once.
    /// </summary>
    /// <param name="customEmit">True to copy nothing: the owner calls Emit or <see cref="EmitNull"/> once for each object of the amount.</param>
    /// <param name="onEmit">Gets the number of each object that sets out, from 1, and the object.</param>
    public async Task SpawnFlyoutObjects(
        int amount, bool customEmit = false, Action<int, SceneObject>? onEmit = null, CancellationToken cancellationToken = default)
    {
        var start = RequireTargets(StartTarget, EndTarget);
        if (emitting)
        {
            emitCount += amount;
            return;
        }

        int emitted = 0;
        int arrived = 0;
        float sinceLast = EmitCooldown; // the first need not wait
        emitting = true;
        emitCount = amount;
        try
        {
            while (!cancellationToken.IsCancellationRequested && emitted < emitCount)
            {
                if (emitQueue.Count == 0 && !customEmit && sinceLast >= EmitCooldown)
                {
                    EmitCopy(start);
                    sinceLast -= EmitCooldown;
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
                sinceLast += Time.Delta;
            }
        }
        finally { emitting = false; }

        amount = emitCount; // from here on, another run may begin and count anew
        while (!cancellationToken.IsCancellationRequested)
        {
            if (activeObjects.Count == 0) return;
            LerpParticlesToTarget(amount, ref arrived);
            await Wait.NextFrame(cancellationToken).OrCancelled();
        }
        OnParticlesDestroyed?.Invoke(amount, amount);
    }

    /// <summary>Adds an object to the running or the next run. It flies from where it is.</summary>
    /// <param name="autoDestroy">True to destroy the object when it arrives; false to switch it off.</param>
    public void Emit(SceneObject flying, SceneObject? endTarget = null, bool autoDestroy = true, Action? onDestroy = null) =>
        Emit(new ParticleObject(flying) { EndTarget = endTarget, DestroyOnEnd = autoDestroy, OnDestroy = onDestroy });

    public void Emit(ParticleObject entry)
    {
        UpdateActiveObject(entry);
        emitQueue.Enqueue(entry);
    }

    /// <summary>Counts as one object of the run, but nothing flies.</summary>
    public void EmitNull() => emitQueue.Enqueue(null);

    /// <summary>Returns the start of a flight, and throws when the start or the end is missing.</summary>
    internal static SceneObject RequireTargets(SceneObject? start, SceneObject? end)
    {
        if (!end.Exists()) throw new InvalidOperationException("EndTarget not set on FlyoutParticles");
        return start.Exists() ? start : throw new InvalidOperationException("StartTarget not set on FlyoutParticles");
    }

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
        var target = (entry.EndTarget ?? EndTarget)?.Position ?? default;
        float time = entry.LifeTime / FlyTime;
        if (PositionCurve.IsEmpty) entry.Object.Position = Vector2.Lerp(entry.Object.Position, target, Math.Clamp(MathF.Pow(time, FlyEasing), 0, 1));
        else
        {
            var way = target - entry.StartPosition;
            float share = PositionCurve.Evaluate(time);
            // 4 * share * (1 - share) is 0 at both ends and 1 halfway.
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

        /// <summary>Null for the target of the <see cref="FlyoutObject"/>.</summary>
        public SceneObject? EndTarget { get; init; }

        /// <summary>
        /// The scale that <see cref="SizeCurve"/> multiplies. At <see cref="Vector2.One"/> the curve sets the local scale, otherwise the scale in the world.
        /// </summary>
        public Vector2 StartScale { get; init; } = Vector2.One;

        public bool DestroyOnEnd { get; init; } = true;

        public Action? OnDestroy { get; init; }
    }
}

using System.Numerics;

namespace Lumavale.Utilities;

/// <summary>
/// One set of particle systems for an effect that is needed in many places, also at the same time. The effect moves to a place, emits there, and is free
/// again, while its particles stay behind.
/// </summary>
public sealed class ReusedBurstParticle : Component
{
    /// <summary>A rate below this counts as 0.</summary>
    const float LowestRate = .01f;

    /// <summary>The systems to use; when none are given, all here and below that would play by themselves. None plays by itself any more.</summary>
    public List<ParticleSystem> CachedSystems { get; set; } = [];

    public IEnumerable<ParticleSystem> GetAllParticleSystems() => CachedSystems;

    protected override void OnCreate()
    {
        if (CachedSystems.Count == 0) CachedSystems.AddRange(Object.GetAllBelow<ParticleSystem>().Where(system => system.PlaysAtStart));
        foreach (var system in CachedSystems) system.PlaysAtStart = false;
    }

    /// <summary>Emits the first burst of each system, at the burst's own time; or, with <paramref name="amount"/>, that number of particles at once.</summary>
    /// <param name="multiplier">Makes the bursts larger or smaller.</param>
    public void BurstParticlesAtPosition(Vector2 position, int amount = 0, float multiplier = 1)
    {
        Object.Position = position;
        foreach (var system in CachedSystems)
        {
            if (amount != 0) system.Emit(amount);
            else if (system.Bursts.Count > 0) EmitBurst(system, position, multiplier).Forget(Name);
        }
    }

    /// <summary>Emits the first burst of each system at once. A system without bursts emits by its rate over this distance.</summary>
    public void BurstParticlesAtPositionOverDistance(Vector2 position, float distance)
    {
        Object.Position = position;
        foreach (var system in CachedSystems)
        {
            if (system.Bursts.Count > 0) system.EmitBurst();
            else system.Emit((int)(system.RateOverDistance.Constant * distance / Unit));
        }
    }

    public void BurstParticlesAtPositionDelayed(Vector2 position, float delay, int amount = 0, float multiplier = 1)
    {
        if (delay <= 0) BurstParticlesAtPosition(position, amount, multiplier);
        else Run().Forget(Name);

        async ValueTask Run()
        {
            await Wait.RealSeconds(delay);
            if (this.Exists() && Object.IsActive) BurstParticlesAtPosition(position, amount, multiplier);
        }
    }

    /// <summary>Leaves a trail behind an object, by the systems' rates, until the object or the effect is destroyed, or the trail is cancelled.</summary>
    /// <param name="trackingPosition">Where the bursts come from when there is no object to follow.</param>
    /// <param name="maxDistance">A longer step counts as a jump, and emits nothing by distance; 0 for no limit.</param>
    public async Task EmitUpdate(
        SceneObject? trackingObject, Vector2 trackingPosition = default, CancellationToken cancelToken = default, float maxDistance = 0)
    {
        var last = trackingObject.Exists() ? trackingObject.Position : trackingPosition;
        foreach (var system in CachedSystems)
            if (system.Bursts.Count > 0) EmitBurst(system, last, 1).Forget(Name);

        float time = 0;
        float timeBefore = 0;
        float way = 0;
        float wayBefore = 0;
        while (!cancelToken.IsCancellationRequested && trackingObject.Exists() && this.Exists())
        {
            Object.Position = trackingObject.Position;
            Object.Rotation = trackingObject.Rotation;
            foreach (var system in CachedSystems)
            {
                if (system.Rate.Constant > LowestRate) EmitBetween(system, system.Rate.Constant, timeBefore, time);
                else if (system.RateOverDistance.Constant > LowestRate && (maxDistance <= 0 || way - wayBefore <= maxDistance))
                    EmitBetween(system, system.RateOverDistance.Constant / Unit, wayBefore, way);
            }
            await Wait.NextFrame();
            var now = trackingObject.Exists() ? trackingObject.Position : last;
            timeBefore = time;
            time += Time.Delta;
            wayBefore = way;
            way += Vector2.Distance(last, now);
            last = now;
        }
    }

    /// <summary>Counts from the start of the trail, so that slow rates add up over the frames.</summary>
    static void EmitBetween(ParticleSystem system, float rate, float from, float to)
    {
        int number = (int)MathF.Floor(rate * to) - (int)MathF.Floor(rate * from);
        if (number > 0) system.Emit(number);
    }

    async ValueTask EmitBurst(ParticleSystem system, Vector2 position, float multiplier)
    {
        if (system.Bursts[0].Time > 0) await Wait.RealSeconds(system.Bursts[0].Time);
        if (!system.Exists()) return;
        Object.Position = position;
        system.EmitBurst(multiplier);
    }

    /// <summary>Rates over distance are given for a cell of the board. A cell is 1 long in the world, but the interface measures in pixels.</summary>
    float Unit => Object.GetAbove<UIRect>() == null ? 1 : Picture.PixelsPerUnit;
}

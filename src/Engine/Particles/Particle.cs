using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// One living particle. Everything public may be changed while it lives. Positions, speeds and sizes are in the world's units, or in the emitter's own with
/// <see cref="ParticleSystem.MovesAlong"/>.
/// </summary>
public struct Particle
{
    public Vector2 Position, Velocity;

    /// <summary>Height at the start; <see cref="ParticleSystem.SizeOverLife"/> changes what is drawn.</summary>
    public float Size;

    /// <summary>Degrees, and degrees a second.</summary>
    public float Rotation, Spin;

    public Color Color;

    /// <summary>Seconds it lives in all, and those that are left.</summary>
    public float Lifetime, Left;

    /// <summary>A random number from 0 to 1 that it keeps for life.</summary>
    public float Chance;

    /// <summary>Index of the picture that it shows; with a <see cref="ParticleSystem.FrameTime"/>, of the first one in its colour ramp.</summary>
    public int Cell;

    /// <summary>Where it would be without a target.</summary>
    internal Vector2 Free;

    /// <summary>The fraction of a particle that <see cref="ParticleSystem.OnTheWay"/> still has to emit for the way so far.</summary>
    internal float Owed;

    /// <summary>Place in <see cref="ParticleTrails"/>.</summary>
    internal int Slot;

    /// <summary>Age from 0 at the particle's start to 1 at its end.</summary>
    public readonly float Age => Lifetime <= 0 ? 1 : 1 - Left / Lifetime;
}

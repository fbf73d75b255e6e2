using System.Numerics;

namespace Lumavale.Engine;

/// <summary>One living particle. Everything public may be changed while it lives. Positions, speeds and sizes are in the world's units.</summary>
public struct Particle
{
    public Vector2 Position, Velocity;

    /// <summary>Height at the start; the system's curve shrinks it later.</summary>
    public float Size;

    /// <summary>In degrees, and its change by the second.</summary>
    public float Rotation, Spin;

    public Color Color;

    /// <summary>Seconds it lives in all, and those that are left.</summary>
    public float Lifetime, Left;

    /// <summary>A number of its own, from 0 to 1, that never changes.</summary>
    public float Chance;

    /// <summary>Which of the system's pictures it shows.</summary>
    public int Cell;

    /// <summary>Where it would be without a target.</summary>
    internal Vector2 Free;

    /// <summary>Distance for which particles on its way are still owed.</summary>
    internal float Owed;

    /// <summary>Place in <see cref="ParticleTrails"/>.</summary>
    internal int Slot;

    /// <summary>From 0 to 1.</summary>
    public readonly float Age => Lifetime <= 0 ? 1 : 1 - Left / Lifetime;
}

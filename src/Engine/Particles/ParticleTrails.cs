using System.Numerics;

namespace Lumavale.Engine;

/// <summary>Where the particles of a system have been lately: a few points for each, taken at regular intervals.</summary>
sealed class ParticleTrails(float duration)
{
    const int PointsPerTrail = 10;

    Vector2[] points = [];
    float[] sinceLast = [];
    int[] pointCounts = [];
    readonly Stack<int> freeSlots = new();
    int usedSlots;

    public void Clear()
    {
        usedSlots = 0;
        freeSlots.Clear();
    }

    public void Begin(ref Particle particle)
    {
        int slot = freeSlots.TryPop(out int old) ? old : usedSlots++;
        if (slot >= pointCounts.Length)
        {
            int size = Math.Max(16, slot * 2);
            Array.Resize(ref points, size * PointsPerTrail);
            Array.Resize(ref sinceLast, size);
            Array.Resize(ref pointCounts, size);
        }
        particle.Slot = slot;
        pointCounts[slot] = 1;
        sinceLast[slot] = 0;
        points[slot * PointsPerTrail] = particle.Position;
    }

    public void End(in Particle particle) => freeSlots.Push(particle.Slot);

    public void Follow(in Particle particle, float seconds)
    {
        int slot = particle.Slot;
        sinceLast[slot] += seconds;
        if (sinceLast[slot] < duration / (PointsPerTrail - 1)) return;
        sinceLast[slot] = 0;
        var own = points.AsSpan(slot * PointsPerTrail, PointsPerTrail);
        own[..^1].CopyTo(own[1..]);
        own[0] = particle.Position;
        pointCounts[slot] = Math.Min(PointsPerTrail, pointCounts[slot] + 1);
    }

    /// <summary>Adds a ribbon that runs back from the particle, ever thinner and fainter.</summary>
    public void Draw(Mesh mesh, in Particle particle, float width, Color color)
    {
        var own = points.AsSpan(particle.Slot * PointsPerTrail, pointCounts[particle.Slot]);
        var before = particle.Position;
        int lastLeft = -1;
        int lastRight = -1;
        for (int i = 0; i < own.Length; i++)
        {
            var way = before - own[i];
            if (way.LengthSquared() < 1e-8f) continue;
            float startStrength = 1 - i / (float)own.Length;
            float endStrength = 1 - (i + 1f) / own.Length;
            var side = Vector2.Normalize(new Vector2(-way.Y, way.X)) * (width / 2);
            if (lastLeft < 0) Add(before, side * startStrength, startStrength);
            int a = lastLeft;
            int b = lastRight;
            Add(own[i], side * endStrength, endStrength);
            mesh.AddTriangle(a, b, lastLeft);
            mesh.AddTriangle(b, lastLeft, lastRight);
            before = own[i];
        }

        void Add(Vector2 at, Vector2 side, float strength)
        {
            var faded = color.WithAlpha(color.A * strength);
            lastLeft = mesh.AddVertex(at + side, default, faded); // a ribbon has no picture
            lastRight = mesh.AddVertex(at - side, default, faded);
        }
    }
}

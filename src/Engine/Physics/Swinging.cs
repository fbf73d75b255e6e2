using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// Moves all bodies and keeps them on their hinges. Each step is cut into a few small ones, and in each of these every hinge is corrected several times. So
/// long chains neither stretch nor tremble. (Many tiny steps would do the same, but floats are too coarse for them.)
/// </summary>
static class Swinging
{
    /// <summary>The number of small steps into which each step is cut.</summary>
    const int Parts = 4;

    /// <summary>How often each hinge is corrected in a small step.</summary>
    const int Rounds = 8;

    /// <summary>The speed that a falling body gains each second, in units of the world a second.</summary>
    const float UsualGravity = 10;

    /// <summary>How fast two links stop turning against each other: by two thirds in 1 / friction seconds.</summary>
    const float Friction = 12;

    /// <summary>A body that moves by fewer units of the world a second counts as resting.</summary>
    const float RestingSpeed = .02f;

    static readonly List<Body> bodies = [];
    static readonly List<Hinge> hinges = [];
    /// <summary>Steps to go before everything rests. Only slow steps count down.</summary>
    static int stepsUntilRest;

    public static void Add(Body body)
    {
        bodies.Add(body);
        Wake();
    }

    public static void Add(Hinge hinge)
    {
        hinges.Add(hinge);
        Wake();
    }

    public static void Remove(Body body)
    {
        bodies.Remove(body);
        Wake();
    }

    public static void Remove(Hinge hinge)
    {
        hinges.Remove(hinge);
        Wake();
    }

    public static void Wake() => stepsUntilRest = 25; // half a second

    public static void Run()
    {
        if (bodies.Count == 0) return;
        foreach (var body in bodies)
        {
            var position = body.Object.Position;
            float angle = body.Object.Rotation;
            if (position != body.Written || angle != body.WrittenAngle) Wake();
            body.Position = position;
            body.Angle = angle * (MathF.PI / 180);
        }
        if (stepsUntilRest == 0) return;

        float step = Time.FixedDelta / Parts;
        for (int part = 0; part < Parts; part++)
        {
            foreach (var body in bodies)
            {
                body.LastPosition = body.Position;
                body.LastAngle = body.Angle;
                float kept = MathF.Exp(-body.Drag * step);
                body.Velocity = (body.Velocity - new Vector2(0, UsualGravity * body.Gravity * step)) * kept;
                body.Spin *= kept;
                body.Position += body.Velocity * step;
                body.Angle += body.Spin * (MathF.PI / 180) * step;
            }
            for (int round = 0; round < Rounds; round++)
                foreach (var hinge in hinges)
                    if (hinge.Body.IsOn) Hold(hinge);
            foreach (var body in bodies)
            {
                body.Velocity = (body.Position - body.LastPosition) / step;
                body.Spin = (body.Angle - body.LastAngle) * (180 / MathF.PI) / step;
            }
            foreach (var hinge in hinges)
                if (hinge is { Body.IsOn: true, Connected.IsOn: true }) Rub(hinge.Body, hinge.Connected, step);
        }

        float fastest = 0;
        foreach (var body in bodies)
        {
            fastest = Math.Max(fastest, body.Velocity.Length() + MathF.Abs(body.Spin) * (MathF.PI / 180) * body.Radius);
            body.Object.Position = body.Position;
            body.Object.Rotation = body.Angle * (180 / MathF.PI);
        }
        // Read back only when all are placed: a body may be the child of another one.
        foreach (var body in bodies)
        {
            body.Written = body.Object.Position;
            body.WrittenAngle = body.Object.Rotation;
        }
        if (fastest < RestingSpeed) stepsUntilRest--;
        else Wake();
    }

    /// <summary>Brings both points together. The heavier a body, the less it gives way.</summary>
    static void Hold(Hinge hinge)
    {
        var body = hinge.Body;
        var other = hinge.Connected;
        var arm = Arm(body, hinge.Anchor);
        Vector2 otherArm = default, otherPoint;
        if (other != null)
        {
            if (!other.IsOn) return;
            otherArm = Arm(other, hinge.HoldingPoint);
            otherPoint = other.Position + otherArm;
        }
        else otherPoint = hinge.ConnectedPlace;
        var gap = otherPoint - (body.Position + arm);
        float distance = gap.Length();
        if (distance < 1e-7f) return;
        var way = gap / distance;
        float push = distance / (Ease(body, arm, way) + (other == null ? 0 : Ease(other, otherArm, way)));
        Move(body, arm, way * push);
        if (other != null) Move(other, otherArm, way * -push);
    }

    /// <summary>Links that turn against each other slow down, so that a chain swings as a whole and doesn't rattle.</summary>
    static void Rub(Body body, Body other, float step)
    {
        float inertia = body.Mass * body.Radius * body.Radius;
        float otherInertia = other.Mass * other.Radius * other.Radius;
        float rubbed = (other.Spin - body.Spin) * (1 - MathF.Exp(-Friction * step));
        body.Spin += rubbed * otherInertia / (inertia + otherInertia);
        other.Spin -= rubbed * inertia / (inertia + otherInertia);
    }

    /// <summary>The way from the body's middle to the point, as the body is turned within this step.</summary>
    static Vector2 Arm(Body body, Vector2 point)
    {
        var arm = Vector2.TransformNormal(point, body.Object.LocalToWorld);
        var (sin, cos) = MathF.SinCos(body.Angle - body.Object.Rotation * (MathF.PI / 180));
        return new Vector2(arm.X * cos - arm.Y * sin, arm.X * sin + arm.Y * cos);
    }

    /// <summary>How far the end of the arm gives way to a push of 1 in this direction.</summary>
    static float Ease(Body body, Vector2 arm, Vector2 way)
    {
        float turn = arm.X * way.Y - arm.Y * way.X;
        return (1 + turn * turn / (body.Radius * body.Radius)) / body.Mass;
    }

    static void Move(Body body, Vector2 arm, Vector2 push)
    {
        body.Position += push / body.Mass;
        body.Angle += (arm.X * push.Y - arm.Y * push.X) / (body.Mass * body.Radius * body.Radius);
    }

    [BeforeFirstScene]
    static void Reset()
    {
        bodies.Clear();
        hinges.Clear();
    }
}

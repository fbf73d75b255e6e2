using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// A thing with weight. It falls, swings on its <see cref="Hinge"/> and takes pushes; it collides with nothing. It moves its object in the fixed steps; when
/// other code moves the object, the body goes on from there.
/// </summary>
public sealed class Body : Component
{
    /// <summary>The pose within a step of <see cref="Swinging"/>, and the one before; angles in radians.</summary>
    internal Vector2 Position, LastPosition;
    internal float Angle, LastAngle;

    /// <summary>The pose that the object was given last; the angle in degrees.</summary>
    internal Vector2 Written;
    internal float WrittenAngle;

    public float Mass { get; set; } = 1;

    /// <summary>Factor for the usual gravity.</summary>
    public float Gravity { get; set; } = 1;

    /// <summary>How fast it comes to rest: by two thirds in 1 / drag seconds.</summary>
    public float Drag { get; set; } = .8f;

    /// <summary>How far its weight lies from its middle: more makes it turn more slowly.</summary>
    public float Radius { get; set; } = .2f;

    /// <summary>Units of the world a second.</summary>
    [NotAuthored]
    public Vector2 Velocity { get; set; }

    /// <summary>Degrees a second.</summary>
    [NotAuthored]
    public float Spin { get; set; }

    /// <summary>Changes the speed at once, the less the heavier it is.</summary>
    public void Push(Vector2 impulse)
    {
        Velocity += impulse / Mass;
        Swinging.Wake();
    }

    /// <summary>Takes all movement from it.</summary>
    public void Halt() => (Velocity, Spin) = (default, 0);

    protected internal override void OnEnable() => Swinging.Add(this);

    protected internal override void OnDisable()
    {
        Swinging.Remove(this);
        Halt();
    }
}

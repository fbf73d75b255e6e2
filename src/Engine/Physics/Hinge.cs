using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// Holds a point of its object's <see cref="Body"/> on a point of another body, or of the parent object, so that it can only turn there.
/// Both points are in own coordinates of the objects, and follow their scale.
/// </summary>
public sealed class Hinge : Component
{
    /// <summary>None: it hangs from its parent object, or from a place in the world where it has no parent. When this body is gone, it falls.</summary>
    public Body? Connected { get; set; }

    public Vector2 Anchor { get; set; }

    /// <summary>None: where <see cref="Anchor"/> is when the hinge comes on.</summary>
    public Vector2? ConnectedAnchor { get; set; }

    /// <summary>The held point, now.</summary>
    public Vector2 Place => Object.ToWorld(Anchor);

    /// <summary>The point that holds it, now.</summary>
    public Vector2 ConnectedPlace => Holder is { } holder ? holder.ToWorld(Held) : Held;

    internal Body Body { get; private set; } = null!;

    internal Vector2 Held => ConnectedAnchor ?? found;

    Vector2 found;

    SceneObject? Holder => Connected?.Object ?? Object.Parent;

    protected internal override void OnEnable()
    {
        Body = Get<Body>() ?? throw new InvalidOperationException($"{this} needs a Body beside it");
        found = Holder?.ToLocal(Place) ?? Place;
        Swinging.Add(this);
    }

    protected internal override void OnDisable() => Swinging.Remove(this);
}

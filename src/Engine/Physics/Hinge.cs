using System.Numerics;

namespace Lumavale.Engine;

/// <summary>
/// Holds a point of its object's <see cref="Body"/> on a point of another body, or of the parent object, so that it can only turn there.
/// Each point is in the coordinates of its own object, and follows that object's scale.
/// </summary>
public sealed class Hinge : Component
{
    /// <summary>
    /// The other body, from which this object's body hangs. Once the other body is gone, this object's body falls. Null to hang from the parent object or,
    /// without a parent, from a place in the world.
    /// </summary>
    public Body? Connected { get; set; }

    public Vector2 Anchor { get; set; }

    /// <summary>The point on what it hangs from; null for the place where <see cref="Anchor"/> is when the hinge comes on.</summary>
    public Vector2? ConnectedAnchor { get; set; }

    /// <summary>Where the held point is now, in the world.</summary>
    public Vector2 Place => Object.ToWorld(Anchor);

    /// <summary>Where the point that holds it is now, in the world.</summary>
    public Vector2 ConnectedPlace => Holder is { } holder ? holder.ToWorld(HoldingPoint) : HoldingPoint;

    internal Body Body { get; private set; } = null!;

    /// <summary>The point on what it hangs from, whether it was given or found.</summary>
    internal Vector2 HoldingPoint => ConnectedAnchor ?? foundAnchor;

    Vector2 foundAnchor;

    SceneObject? Holder => Connected?.Object ?? Object.Parent;

    protected internal override void OnEnable()
    {
        Body = Get<Body>() ?? throw new InvalidOperationException($"{this} needs a Body beside it");
        foundAnchor = Holder?.ToLocal(Place) ?? Place;
        Swinging.Add(this);
    }

    protected internal override void OnDisable() => Swinging.Remove(this);
}

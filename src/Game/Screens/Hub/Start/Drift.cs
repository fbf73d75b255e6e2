using System.Numerics;

namespace Lumavale.Screens.Hub;

/// <summary>Moves its object sideways for ever: what leaves on one side comes back on the other.</summary>
public sealed class Drift : Component
{
    /// <summary>Units per second, to the right.</summary>
    public float Speed { get; set; }

    /// <summary>The greatest distance from the middle of its parent, in units.</summary>
    public float Reach { get; set; } = 12;

    protected override void OnUpdate()
    {
        var place = Object.LocalPosition;
        Object.LocalPosition = new Vector2(MathF.IEEERemainder(place.X + Speed * Time.Delta, 2 * Reach), place.Y);
    }
}

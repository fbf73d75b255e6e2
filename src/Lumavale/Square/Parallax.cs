using System.Numerics;
using Lumavale.Engine;

namespace Lumavale;

/// <summary>Gives way to the pointer, the nearer the more, so that a painted view has depth.</summary>
public sealed class Parallax : Component
{
    const float Reach = .33f, Patience = .35f;

    Vector2 rest, shift;

    /// <summary>1 for the nearest layer, 0 for the sky.</summary>
    public float Share { get; set; }

    protected override void OnStart() => rest = Object.LocalPosition;

    protected override void OnUpdate()
    {
        var wanted = new Vector2(MathF.Sin(Time.Now * .3f), 0);
        if (Input.Pointers.Count > 0) wanted = Vector2.Clamp(Input.Pointers[0].Position / Display.Size * 2 - Vector2.One, -Vector2.One, Vector2.One);
        shift += (wanted - shift) * Math.Min(1, Time.Delta / Patience);
        Object.LocalPosition = rest - shift * new Vector2(1, .3f) * (Share * Reach);
    }
}

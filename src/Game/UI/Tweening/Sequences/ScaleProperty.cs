/*
 * Blends the object's local scale by eased progress; from 0 to 1, a progress of 1.1 gives 1.1.
 */
using System.Numerics;

namespace Lumavale.UI;

public sealed class ScaleProperty : BlendedProperty
{
    public Vector2 StartSize { get; set; }

    public Vector2 EndSize { get; set; } = Vector2.One;

    protected override void Show(float a)
    {
        if (Context.Exists()) Context.LocalScale = StartSize + (EndSize - StartSize) * a;
    }
}

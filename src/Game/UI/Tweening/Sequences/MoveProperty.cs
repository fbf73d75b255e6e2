using System.Numerics;

namespace Lumavale.UI;

/// <summary>Moves the object, in its parent's coordinates.</summary>
public sealed class MoveProperty : BlendedProperty
{
    public Vector2 Start { get; set; }

    public Vector2 End { get; set; }

    protected override void Show(float a)
    {
        if (Context.Exists()) Context.LocalPosition = Start + (End - Start) * a;
    }
}

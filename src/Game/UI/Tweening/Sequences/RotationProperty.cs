namespace Lumavale.UI;

/// <summary>Turns the object, in its parent's coordinates; in degrees.</summary>
public sealed class RotationProperty : BlendedProperty
{
    public float StartRotation { get; set; }

    public float EndRotation { get; set; } = 1;

    protected override void Show(float a)
    {
        if (Context.Exists()) Context.LocalRotation = StartRotation + (EndRotation - StartRotation) * a;
    }
}

namespace Lumavale.UI;

/// <summary>Rotates the object relative to its parent. Angles are in degrees.</summary>
public sealed class RotationProperty : BlendedProperty
{
    public float StartRotation { get; set; }

    public float EndRotation { get; set; } = 1;

    protected override void Show(float a)
    {
        if (Context.Exists()) Context.LocalRotation = StartRotation + (EndRotation - StartRotation) * a;
    }
}

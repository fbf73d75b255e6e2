namespace Lumavale.UI;

/// <summary>Rotates its object all the time.</summary>
public sealed class BasicUIRotation : Component
{
    /// <summary>Degrees in a second, counter-clockwise.</summary>
    public float rotationDegrees;

    protected override void OnUpdate() => Object.LocalRotation = (Object.LocalRotation + rotationDegrees * Time.Delta) % 360;
}

namespace Lumavale.UI;

/// <summary>Turns its object for ever.</summary>
public sealed class BasicUIRotation : Component
{
    /// <summary>In a second, counter-clockwise.</summary>
    public float rotationDegrees;

    protected override void OnUpdate() => Object.LocalRotation = (Object.LocalRotation + rotationDegrees * Time.Delta) % 360;
}

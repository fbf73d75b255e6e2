namespace Lumavale.Events;

/// <summary>Points for the race, with the picture of its theme.</summary>
public sealed class RaceEventMatch3Points : CascadeEventMatch3Points
{
    public required UIImage icon;

    public void SetUpVisuals(Picture sprite) => icon.Picture = sprite;
}

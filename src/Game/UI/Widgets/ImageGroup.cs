namespace Lumavale.UI;

/// <summary>Several images that always show the same picture.</summary>
public sealed class ImageGroup : Component
{
    public UIImage[] images = [];

    [NotAuthored]
    public Picture? Sprite
    {
        get => images.Length == 0 ? null : images[0].Picture;
        set
        {
            foreach (var image in images) image.Picture = value;
        }
    }
}

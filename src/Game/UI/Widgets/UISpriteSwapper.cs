namespace Lumavale.UI;

/// <summary>Gives images the pictures of the selected groups. Images without a selected group stay as they are.</summary>
public sealed class UISpriteSwapper : BaseUIGroupSwapper
{
    public SwapGroup[] swapGroups = [];

    public sealed class SwapGroup
    {
        public string groupIdentifier = "";
        public ImageSwapper[] ImageSwappers = [];
    }

    public sealed class ImageSwapper
    {
        public required UIImage image;
        public required Picture sprite;
    }

    protected override void RefreshUIGroup()
    {
        foreach (string selected in ActiveGroups)
            foreach (var swapper in Array.Find(swapGroups, group => group.groupIdentifier == selected)?.ImageSwappers ?? [])
                swapper.image.Picture = swapper.sprite;
    }
}

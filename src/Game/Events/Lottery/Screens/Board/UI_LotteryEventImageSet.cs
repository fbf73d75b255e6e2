namespace Lumavale.Events;

/// <summary>A surfboard that collects one kind of picture, from below.</summary>
public sealed class UI_LotteryEventImageSet : Component
{
    public required UIImage[] images;
    public required UILocLabelTextMesh rewardText;
    public required Picture claimedIcon, unclaimedIcon;
    /// <summary>The coins of a full set start here.</summary>
    public required SceneObject coinRoot;

    public void Refresh(int rewardAmount, int totalCollected)
    {
        rewardText.SetNumber(rewardAmount);
        foreach (var (slot, image) in images.Index()) image.Picture = slot < totalCollected ? claimedIcon : unclaimedIcon;
    }
}

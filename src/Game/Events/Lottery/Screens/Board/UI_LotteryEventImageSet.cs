using System.Numerics;

namespace Lumavale.Events;

/// <summary>A surfboard that collects one kind of picture, from the bottom up.</summary>
public sealed class UI_LotteryEventImageSet : Component
{
    const float SecondsToRattle = .5f;

    public required UIImage[] images;
    public required UILocLabelTextMesh rewardText;
    public required Picture claimedIcon, unclaimedIcon;
    /// <summary>The coins of a full set start here.</summary>
    public required SceneObject coinRoot;

    public void Refresh(int rewardAmount, int totalCollected)
    {
        rewardText.SetNumber(rewardAmount);
        RefreshImageSetIcons(totalCollected);
    }

    /// <summary>Rattles a full set and empties it.</summary>
    public async Task ResetImageSet(CancellationToken token)
    {
        await Task.WhenAll(images.Select(image => image.Object.ShakePosition(SecondsToRattle, new Vector2(10)).Wait(token, completeOnCancel: true)));
        token.ThrowIfCancellationRequested();
        RefreshImageSetIcons(0);
    }

    public void RefreshImageSetIcons(int totalCollected)
    {
        foreach (var (slot, image) in images.Index()) image.Picture = slot < totalCollected ? claimedIcon : unclaimedIcon;
    }
}

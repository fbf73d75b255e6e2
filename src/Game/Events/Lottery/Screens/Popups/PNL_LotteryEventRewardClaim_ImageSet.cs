using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>A popup for a full set and its coins. The game doesn't open it: the lottery's board shows both itself.</summary>
public sealed class PNL_LotteryEventRewardClaim_ImageSet : UIPanel_Validated
{
    public required UIImage[] imageSetIcons;
    public required UILocLabelTextMesh rewardText;

    Action? onClaimed;

    public void Refresh(Picture imageSetIcon, int rewardAmount, Action? onClaimed)
    {
        foreach (var icon in imageSetIcons) icon.Picture = imageSetIcon;
        rewardText.SetNumber(rewardAmount);
        this.onClaimed = onClaimed;
    }

    public void UI_ClaimReward()
    {
        onClaimed?.Invoke();
        UI_ClosePopup_Cancel();
    }
}

using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>A full set and its coins, for whoever wants more ceremony than the board makes of it.</summary>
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

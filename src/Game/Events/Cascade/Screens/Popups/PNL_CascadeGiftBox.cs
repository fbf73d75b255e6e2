using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The gift box of a tier with several rewards, in that tier's colour.</summary>
public sealed class PNL_CascadeGiftBox : PNL_GiftBoxOpen
{
    public required CascadeGiftboxAnimatorImageChanging giftImageSetter;
    public required UILocLabelTextMesh header;

    public void SetUpCascadePanel(CascadeEventRewardTier completed)
    {
        header.Set(PNL_Cascade_SingleReward.Title);
        giftImageSetter.SetCurrentGiftboxColour(completed);
        SetRewardData(new() { RewardSource = "Cascade giftbox", Rewards = [.. completed.rewards] });
    }
}

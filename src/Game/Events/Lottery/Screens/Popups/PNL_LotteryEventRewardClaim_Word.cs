using Lumavale.Backend;
using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The chest of a complete word, with the word above it.</summary>
public sealed class PNL_LotteryEventRewardClaim_Word : PNL_GiftBoxOpen
{
    public required UI_LotteryEventLetter[] letters;

    public void Refresh(LotteryEventWordData wordData, RewardData rewards)
    {
        UI_LotteryEventLetter.Spell(letters, wordData, _ => true);
        SetRewardData(rewards);
    }
}

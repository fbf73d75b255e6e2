using Lumavale.Match3;

namespace Lumavale.Screens.Hub;

/// <summary>A booster that the player uses during a level.</summary>
public class UI_RewardFlyout_Boosters : FlyoutRewardTypeSetUp
{
    public override UI_RewardFlyout.ItemType SetUpType => UI_RewardFlyout.ItemType.Booster;

    public override void SetUpAmount(string itemID, int amount) => Item.ShowCount(Match3BoosterService.GetGiftboxBoosterIcon(itemID), amount);

    public override void SetUpWithNoQuantifier(string itemID) => Item.ShowAlone(Match3BoosterService.GetGiftboxBoosterIcon(itemID));

    public override void SetUpTimed(string itemID, TimedInfo time, UI_RewardFlyout_PowerUps.RibbonTypes ribbon) =>
        throw new InvalidOperationException("Rewarding timed boosters (arrow, glove, hammer, fireworks) is not currently supported");
}

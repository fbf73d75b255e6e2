using Lumavale.Match3;

namespace Lumavale.Screens.Hub;

/// <summary>Power-ups: a number of them, or unlimited ones for some time.</summary>
public sealed class UI_RewardFlyout_PowerUps : UI_RewardFlyout_Boosters
{
    /// <summary>The colour of the band below a timed reward.</summary>
    public enum RibbonTypes { Default, Endless, Cascade }

    public override UI_RewardFlyout.ItemType SetUpType => UI_RewardFlyout.ItemType.PowerUp;

    public override void SetUpTimed(string itemID, TimedInfo time, RibbonTypes ribbon) =>
        ShowOnRibbon(Match3BoosterService.GetGiftboxBoosterIcon(itemID), time, ribbon);
}

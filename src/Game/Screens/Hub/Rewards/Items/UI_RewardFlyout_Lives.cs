namespace Lumavale.Screens.Hub;

/// <summary>Unlimited lives for some time.</summary>
public sealed class UI_RewardFlyout_Lives : FlyoutRewardTypeSetUp
{
    public required Picture Heart { get; set; }

    public override UI_RewardFlyout.ItemType SetUpType => UI_RewardFlyout.ItemType.Lives;

    public override void SetUpAmount(string itemID, int amount) => throw new InvalidOperationException("Rewarding amounts of lives is not currently supported");

    public override void SetUpTimed(string itemID, TimedInfo time, UI_RewardFlyout_PowerUps.RibbonTypes ribbon) => ShowOnRibbon(Heart, time, ribbon);

    public override void SetUpWithNoQuantifier(string itemID) => Item.ShowAlone(Heart);
}

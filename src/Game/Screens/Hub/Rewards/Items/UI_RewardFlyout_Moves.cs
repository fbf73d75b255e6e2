namespace Lumavale.Screens.Hub;

/// <summary>More moves: a token with "+5" on it.</summary>
public sealed class UI_RewardFlyout_Moves : FlyoutRewardTypeSetUp
{
    public required Picture Token { get; set; }
    public required TextLabel amountText;

    public override UI_RewardFlyout.ItemType SetUpType => UI_RewardFlyout.ItemType.Moves;

    public override void SetUpAmount(string itemID, int amount)
    {
        Item.ShowAlone(Token);
        amountText.Text = $"+{amount}";
        amountText.Object.SetActive(true);
    }

    public override void SetUpTimed(string itemID, TimedInfo time, UI_RewardFlyout_PowerUps.RibbonTypes ribbon) =>
        throw new InvalidOperationException("Rewarding timed moves is not currently supported");

    public override void SetUpWithNoQuantifier(string itemID)
    {
        Item.ShowAlone(Token);
        amountText.Object.SetActive(false);
    }

    public override void Disable() => amountText.Object.SetActive(false);
}

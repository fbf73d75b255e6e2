namespace Lumavale.Screens.Hub;

/// <summary>Draws one kind of reward for a <see cref="UI_RewardFlyout"/>. All kinds sit on one <see cref="ItemIcon"/> and share it.</summary>
public abstract class FlyoutRewardTypeSetUp : Component
{
    public abstract UI_RewardFlyout.ItemType SetUpType { get; }

    protected ItemIcon Item => Get<ItemIcon>()!;

    public abstract void SetUpTimed(string itemID, TimedInfo time, UI_RewardFlyout_PowerUps.RibbonTypes ribbon);

    public abstract void SetUpAmount(string itemID, int amount);

    public abstract void SetUpWithNoQuantifier(string itemID);

    /// <summary>Runs when another kind of reward is shown instead.</summary>
    public virtual void Disable() { }

    protected void ShowOnRibbon(Picture picture, TimedInfo time, UI_RewardFlyout_PowerUps.RibbonTypes ribbon)
    {
        Item.ShowTimed(picture, time);
        Item.Band.Get<UIImage>()!.Picture = Assets.Load<Picture>(ribbon switch
        {
            UI_RewardFlyout_PowerUps.RibbonTypes.Endless => "rewards/reward-band-endless",
            UI_RewardFlyout_PowerUps.RibbonTypes.Cascade => "rewards/reward-band-cascade",
            _ => "rewards/reward-band",
        });
    }
}

namespace Lumavale.Screens.Hub;

/// <summary>Coins: a heap that grows with the amount, or the heap of a place on a leaderboard.</summary>
public sealed class UI_RewardFlyout_Currency : FlyoutRewardTypeSetUp
{
    public enum LeaderboardPlacement { None = -1, First, Second, Third }

    /// <summary>The heaps of the first three places.</summary>
    public List<Picture> leaderboardCoinSetUps = [];

    int shownAmount;

    public override UI_RewardFlyout.ItemType SetUpType => UI_RewardFlyout.ItemType.Currency;

    public override void SetUpAmount(string itemID, int amount)
    {
        shownAmount = amount;
        Item.ShowCoins(amount, isGift: true);
    }

    public override void SetUpTimed(string itemID, TimedInfo time, UI_RewardFlyout_PowerUps.RibbonTypes ribbon) =>
        throw new InvalidOperationException($"Currency cannot be timed.  {itemID} is the identifier");

    /// <summary>Shows the heap that fits the last amount.</summary>
    public override void SetUpWithNoQuantifier(string itemID) => Item.ShowAlone(ItemIcon.HeapOf(shownAmount, isGift: true));

    public void SetUpLeaderboardCoins(int amount, LeaderboardPlacement position)
    {
        shownAmount = amount;
        Item.ShowAmount(leaderboardCoinSetUps.ElementAtOrDefault((int)position) ?? ItemIcon.HeapOf(amount, isGift: true), amount);
    }
}

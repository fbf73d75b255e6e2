using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>A popup that holds what <see cref="FSM_HubWorld.PresentPrize"/> presents.</summary>
public interface IPrizePopup
{
    List<Reward> Rewards { get; }

    /// <summary>Of the player, without those in the prize: from there the counter goes up when they fly in.</summary>
    int CoinsBefore { get; set; }

    int Coins => CoinsIn(Rewards);

    static int CoinsIn(IEnumerable<Reward> rewards) => rewards.Where(reward => UI_RewardFlyout.IsCoins(reward.ItemID)).Sum(reward => reward.Amount);
}

using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>A popup with a prize, for <see cref="FSM_HubWorld.PresentPrize"/>.</summary>
public interface IPrizePopup
{
    List<Reward> Rewards { get; }

    /// <summary>The player's coins without those in the prize. The counter goes up from here when they fly in.</summary>
    int CoinsBefore { get; set; }

    int Coins => CoinsIn(Rewards);

    static int CoinsIn(IEnumerable<Reward> rewards) => rewards.Where(reward => UI_RewardFlyout.IsCoins(reward.ItemID)).Sum(reward => reward.Amount);
}

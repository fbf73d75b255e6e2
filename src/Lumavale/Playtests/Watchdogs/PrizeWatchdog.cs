using Lumavale.Framework;
using Lumavale.Screens.Hub;

namespace Lumavale.Playtests;

/// <summary>Checks that the backend has given every prize that a screen has shown: for won levels, events, weddings and bundles.</summary>
public sealed class PrizeWatchdog : GiftWatchdog
{
    public override void Look(Playtest test)
    {
        // Each start of the game removes all listeners. Listening twice does no harm.
        EventManager.Listen<RewardComesHomeEvent>(Hear);
        base.Look(test);
    }

    void Hear(object sender, RewardComesHomeEvent reward) =>
        Promise($"{sender}, with {string.Join(' ', Sight.OpenScreens.Select(screen => screen.PanelId))}, has shown", reward.ItemID, reward.Amount);
}

using Lumavale.Framework;
using Lumavale.Screens.Hub;

namespace Lumavale.Playtests;

/// <summary>What a screen has shown as the player's, the backend has given: of won levels, events, weddings and bundles.</summary>
public sealed class PrizeWatchdog : GiftWatchdog
{
    public override void Look(Playtest test)
    {
        // Each start of the game drops all who listen.
        EventManager.Listen<RewardComesHomeEvent>(Hear);
        base.Look(test);
    }

    void Hear(object sender, RewardComesHomeEvent reward) =>
        Promise($"{sender}, with {string.Join(' ', Sight.OpenScreens.Select(screen => screen.PanelId))}, has shown", reward.ItemID, reward.Amount);
}

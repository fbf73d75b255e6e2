using Lumavale.Engine;
using Lumavale.Localisation;
using Lumavale.Screens.Hub;

namespace Lumavale.Samples;

/// <summary>The hub fills itself from the player's record. These samples show what a new player's record doesn't.</summary>
static class HubSamples
{
    [Sample("HubWorld")]
    static void AsItIs(PNL_HubWorld hub) { }

    [Sample("HubWorld")]
    static void NewCouple(PNL_HubWorld hub) => Show(hub, hub.playButtonHard, hub.newCoupleButton, hub.playButtonHighlightPFX);

    [Sample("HubWorld")]
    static void ComingSoon(PNL_HubWorld hub) => Show(hub, hub.playButtonSuperHard, hub.comingSoonButton);

    [Sample("HubWorld")]
    static void Endless(PNL_HubWorld hub)
    {
        Show(hub, hub.playButtonEndlessMode, hub.comingSoonButton, hub.endlessModeButton, hub.LeaveEndlessModeButton);
        hub.placementLabel.SetNumber(27);
        hub.eventEndTimer.SetDuration(TimeSpan.FromHours(20.5));
    }

    [Sample("Currency")]
    static void Counters(PNL_Currency bar) { }

    [Sample("Currency")]
    static void HeartAndTrophies(PNL_Currency bar) => bar.OnPopupShown(_ =>
    {
        PNL_Currency.SetCurrencyAmount(PNL_Currency.Coins, 125_000);
        PNL_Currency.ShowTrophies(348);
        // The heart brings 30 minutes. It flies for two seconds, as in the hub.
        bar.ShowLivesGain(isInfinite: true, count: 30, bar.LivesContainer.Position, bar.Object.Position, speed: .5f).Forget(nameof(HeartAndTrophies));
    });

    static void Show(PNL_HubWorld hub, params SceneObject[] parts) => hub.OnPopupShown(_ =>
    {
        hub.ActivePlayButton.SetActive(false);
        hub.SetTaskButtonEnabled(false);
        hub.playButtonLabel.Set("Level_Number", [LocSubstring.Number(148)]);
        foreach (var part in parts) part.SetActive(true);
    });
}

using Lumavale.Outside.Adverts;

namespace Lumavale.Services;

/// <summary>The screen on which the local advert service plays its clip. It can be closed at any time.</summary>
public sealed class PNL_Advert : UIPanel
{
    public static readonly PanelID Id = "Advert";

    bool wasWatched;

    public required AdvertClip Clip { get; set; }

    protected override void OnTurnOn() => Clip.OpenAd();

    // The clip runs on while the screen fades; that doesn't count.
    protected override void OnTurnOff() => wasWatched = Clip.TimerElapsed;

    protected override void OnHidden() => Clip.CloseAd();

    static async Task<bool> Play()
    {
        var screen = (PNL_Advert)UIPanelService.Show(Id);
        await screen.WaitClosed();
        return screen.wasWatched;
    }

    [BeforeFirstScene]
    static void LendToMediation() => LocalAdMediation.Clip = Play;
}

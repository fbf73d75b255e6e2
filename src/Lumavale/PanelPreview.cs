using Lumavale.Async;
using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.Localisation;
using Lumavale.UI;

namespace Lumavale;

/// <summary>Opens panels as soon as the game has started, however one would get there.</summary>
static class PanelPreview
{
    static readonly PixelSize[] sizes = [new(540, 1260), new(540, 960), new(720, 960)];
    static readonly LocLanguages[] languages = [LocLanguages.English, LocLanguages.German, LocLanguages.Japanese];

    [Option("Opens one panel alone, such as Settings or Popup/PopupDefault")]
    static void Panel(string id) => Begin(panels => Sampled(panels, id).ShowPopup(result => EngineLog.Info($"{id} was closed: {result}")));

    [Option("Asks a server that fails so many times: the loading screen, a second attempt without a word, then the popup that asks the player")]
    static void FailingCall(int times) => Begin(_ => AsyncCall.TryAllowRetry(async () =>
    {
        await Wait.Seconds(1);
        if (times-- > 0) throw new IOException("test error");
    }, null, null, AsyncCall.LoadingScreenType.LoadingScreen, allowCancel: true).Forget(nameof(FailingCall)));

    [Option("Saves pictures of all panels (or those whose ids begin so: FOLDER=Popup/) into a folder, each in three sizes and three languages, and ends")]
    static void PanelPictures(string folder)
    {
        var (path, start) = folder.Split('=') is [var first, var second] ? (first, second) : (folder, "");
        Begin(panels => SaveAll(panels, path, start).Forget("Pictures of panels"));
    }

    static void Begin(Action<UIPanelService> show) => EventManager.Listen<GameStartupCompleteEvent>((_, _) =>
    {
        var panels = Service.Get<UIPanelService>();
        panels.HideAll();
        show(panels);
    });

    static UIPanel Sampled(UIPanelService panels, PanelID id)
    {
        var panel = panels.GetPanel(id);
        (panel as ISampledPanel)?.TakeSample();
        // Some popups have no words of their own.
        if (panel is UIPanel_Popup { PopupTitle.AssignedText.locId: 0, PopupBody: not null } popup) popup.SetTitle(new LocID("Settings")).SetBodyText(new LocID("SaveProfileDamaged"));
        return panel;
    }

    static async Task SaveAll(UIPanelService panels, string folder, string start)
    {
        LocLanguagesInfo.EnabledLanguages.AddRange(languages.Except(LocLanguagesInfo.EnabledLanguages)); // no player can choose Japanese yet
        foreach (var id in panels.settings!.PanelTemplates.Select(template => template.panelID).Where(id => id.ToString().StartsWith(start, StringComparison.Ordinal)))
        {
            Sampled(panels, id).ShowPopup();
            await Wait.Seconds(1);
            foreach (var language in languages)
            {
                LocManager.SetLanguage(language);
                foreach (var size in sizes)
                {
                    Display.OpenMemory(size.Width, size.Height);
                    await Wait.Frames(2);
                    await Wait.At(FramePoint.EndOfFrame);
                    Display.Save(Path.Combine(folder, $"{id.ToString().Replace('/', '-')} {language} {size.Width}x{size.Height}.png"));
                }
            }
            panels.Hide(id);
            await panels.GetPanel(id).WaitClosed();
        }
        App.Quit();
    }
}

using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.UI;

namespace Lumavale;

/// <summary>Starts the game and opens one of its panels in front of the town, however one would get there.</summary>
static class PanelPreview
{
    [Option("Opens one panel alone, such as Settings or Popup/PopupDefault")]
    static void Panel(string id)
    {
        var scene = Scenes.Load(Assets.Load<SceneObject>("framework/first-scene"));
        new SceneObject("Town", scene).Add<Sprite>().Picture = Assets.Load<Engine.Picture>("backgrounds/town");
        EventManager.Listen<GameStartupCompleteEvent>((_, _) => Show(id));
    }

    static void Show(PanelID id)
    {
        var panels = Service.Get<UIPanelService>();
        panels.HideAll();
        panels.GetPanel(id).ShowPopup(result => EngineLog.Info($"{id} was closed: {result}"));
    }
}

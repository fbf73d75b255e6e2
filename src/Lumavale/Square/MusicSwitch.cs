using Lumavale.Engine;
using Lumavale.Framework;
using Lumavale.UI;

namespace Lumavale;

/// <summary>Gives the town its music while it is there; a touch on its button turns all music off and on.</summary>
public sealed class MusicSwitch : Component
{
    /// <summary>Fades while the music is off.</summary>
    public required UIImage Icon { get; set; }

    public void Toggle()
    {
        SettingsBehaviour.MusicEnabled.Toggle();
        Show();
    }

    protected override void OnEnable()
    {
        Service.TryGet<AudioService>()?.UpdateMusicGameState("Hub");
        Show();
    }

    void Show() => Icon.Tint = Icon.Tint.WithAlpha(SettingsBehaviour.MusicEnabled.Value ? 1 : .4f);
}

namespace Lumavale.UI;

/// <summary>The panel service of this game: it finds its settings itself, reports how long it takes to start, and lets the server change panels.</summary>
public sealed class QVUIPanelService : UIPanelService
{
    /// <summary>The key of the settings, where none are given.</summary>
    public string settingsAsset = "framework/panels";

    public override async Task InitEssentials()
    {
        var step = new StartupStepRecorder("Service Initialization Essentials", nameof(QVUIPanelService));
        settings ??= Assets.Load<UIPanelSettings>(settingsAsset);
        await base.InitEssentials();
        step.SendComplete();
    }

    public override async Task InitFinal()
    {
        var step = new StartupStepRecorder("Service Initialization Final", nameof(QVUIPanelService));
        await base.InitFinal();
        foreach (var panel in GetPanels<UIPanel>().ToArray()) Patch(panel);
        onPanelLoaded += Patch;
        step.SendComplete();
    }

    /// <summary>Applies what the server's document says of the panel's id.</summary>
    static void Patch(UIPanel panel) => Service.Get<DeltaConfigService>().ApplyConfig(panel.PanelId.ToString(), panel);
}

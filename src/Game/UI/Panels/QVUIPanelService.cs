namespace Lumavale.UI;

/// <summary>The panel service of this game: it finds its settings itself, reports how long it takes to start, and lets the server change panels.</summary>
public sealed class QVUIPanelService : UIPanelService
{
    /// <summary>Key of the settings that are loaded when <see cref="UIPanelService.settings"/> is null.</summary>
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

    /// <summary>Applies the entry for the panel's id in the server's document.</summary>
    static void Patch(UIPanel panel) => Service.Get<DeltaConfigService>().ApplyConfig(panel.PanelId.ToString(), panel);
}

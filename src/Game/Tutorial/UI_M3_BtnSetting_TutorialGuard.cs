using Lumavale.LevelFlow;

namespace Lumavale.Tutorial;

/// <summary>Passes on the presses of a button on the level's screen, except while the tutorial needs the board or is about to need it.</summary>
public sealed class UI_M3_BtnSetting_TutorialGuard : Component
{
    const float QuietSeconds = 2;

    double startTime;

    public EventList OnCheckPass { get; set; } = new();

    public void UI_SettingsGuard()
    {
        var tutorial = Service.TryGet<IFTUEService>();
        if (tutorial is { FTUEActive: true, ActiveStep: not HintTileOutline_FtueStep }) return;
        int level = Service.Get<IGameMatch3Service>().Match3Api.PlayerData.CurrentMatch3Level;
        if (tutorial is { FTUEEnabled: true } && tutorial.LevelHasFTUE(level) && Time.Now - startTime < QuietSeconds) return;
        OnCheckPass.Invoke();
    }

    /// <summary>Runs at the start of each level, as the same screen serves all of them.</summary>
    protected override void OnEnable() => startTime = Time.Now;
}

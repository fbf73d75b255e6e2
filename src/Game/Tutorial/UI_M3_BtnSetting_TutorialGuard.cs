using Lumavale.LevelFlow;

namespace Lumavale.Tutorial;

/// <summary>Stands between a button of the level's screen and what it does: no press gets through while the tutorial needs the board, or is about to.</summary>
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

    /// <summary>The screen is kept from one level to the next.</summary>
    protected override void OnEnable() => startTime = Time.Now;
}

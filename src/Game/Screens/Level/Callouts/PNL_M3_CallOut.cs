using Lumavale.LevelFlow;

namespace Lumavale.Screens.Level;

/// <summary>Celebrates a won level for as long as it takes to open. A touch cuts it short.</summary>
public sealed class PNL_M3_CallOut : UIPanel
{
    public void UI_TapToSkip() => Service.Get<GameSpecificMatch3Service>().SkipLevelComplete();
}

namespace Lumavale.Screens.Hub;

/// <summary>Lies over something that takes its time, and lets a touch anywhere cut it short.</summary>
public sealed class PNL_TapToSkip : UIPanel
{
    [NotAuthored]
    public Action? tapToSkipAction { get; set; }

    public void UI_TapToSkip() => tapToSkipAction?.Invoke();
}

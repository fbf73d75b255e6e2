using Lumavale.Backend;

namespace Lumavale.Debugging;

/// <summary>
/// Opens and closes the debug console. Once a developer has signed in, F1 does so, with the options of <see cref="DebugOptions.Current"/>. For anybody
/// else the console is never created, and the key does nothing.
/// </summary>
[NotPatchable]
public static class DebugConsole
{
    const Key OpeningKey = Key.F1;

    static IDisposable? keyWatch;

    public static event Action<bool>? VisibilityChanged;

    public static bool IsVisible => Service.TryGet<UIPanelService>()?.ActivePanels.Contains(PNL_DebugConsole.Id) == true;

    static PNL_DebugConsole Panel => UIPanel.UIPanelService.GetPanel<PNL_DebugConsole>(PNL_DebugConsole.Id);

    /// <summary>Shows the console to a developer. This is checked each time, because another player may have signed in.</summary>
    public static void Show()
    {
        if (!ServerService.IsDeveloper || !GameFrameworkBootstrapper.FrameworkInitialised || IsVisible) return;
        Panel.Host(DebugOptions.Current);
        UIPanel.UIPanelService.Show(PNL_DebugConsole.Id);
    }

    public static void Hide()
    {
        if (IsVisible) UIPanel.UIPanelService.Hide(PNL_DebugConsole.Id);
    }

    /// <summary>Shows a longer answer of an option in place of the list, until something else is chosen.</summary>
    public static void ShowReport(string text)
    {
        if (IsVisible) Panel.ShowReport(text);
    }

    internal static void TellVisibility(bool isVisible) => VisibilityChanged?.Invoke(isVisible);

    [BeforeFirstScene]
    static void Reset() => (keyWatch, VisibilityChanged) = (null, null);

    [AfterFirstScene]
    static void WaitForDeveloper() => EventManager.Listen<DeveloperSignedInEvent>(() => keyWatch ??= FrameLoop.Each(FramePoint.Update, WatchKey));

    static void WatchKey()
    {
        if (!Input.WentDown(OpeningKey)) return;
        if (IsVisible) Hide();
        else Show();
    }
}

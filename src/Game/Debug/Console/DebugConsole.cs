using Lumavale.Backend;

namespace Lumavale.Debugging;

/// <summary>
/// The way to the console. From the moment that a developer has signed in, F1 opens and closes it on <see cref="DebugOptions.Current"/>;
/// for anybody else nothing of it is made, and the key is not listened to.
/// </summary>
[NotPatchable]
public static class DebugConsole
{
    const Key OpeningKey = Key.F1;

    static IDisposable? keyWatch;

    public static event Action<bool>? VisibilityChanged;

    public static bool IsVisible => Service.TryGet<UIPanelService>()?.ActivePanels.Contains(PNL_DebugConsole.Id) == true;

    static PNL_DebugConsole Panel => UIPanel.UIPanelService.GetPanel<PNL_DebugConsole>(PNL_DebugConsole.Id);

    /// <summary>The developer may have made way for another player, so it is asked each time.</summary>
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

    /// <summary>A longer answer of an option: it takes the list's place until something else is chosen.</summary>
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

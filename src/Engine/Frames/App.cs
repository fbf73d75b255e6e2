namespace Lumavale.Engine;

/// <summary>What the system tells the program as a whole, and the wish to end it.</summary>
public static class App
{
    /// <summary>The window gained or lost the keyboard.</summary>
    public static event Action<bool>? FocusChanged;

    /// <summary>The window was hidden (true) or is back (false).</summary>
    public static event Action<bool>? PauseChanged;

    /// <summary>The program is about to end: the last moment to save.</summary>
    public static event Action? Quitting;

    public static bool HasFocus { get; private set; } = true;

    public static bool IsPaused { get; private set; }

    /// <summary>True once <see cref="Quit"/> was called; whoever steps the frames then stops.</summary>
    public static bool WantsToQuit { get; private set; }

    public static void Quit() => WantsToQuit = true;

    public static void SetFocus(bool focus)
    {
        if (HasFocus == focus) return;
        HasFocus = focus;
        FocusChanged?.Invoke(focus);
    }

    public static void SetPaused(bool paused)
    {
        if (IsPaused == paused) return;
        IsPaused = paused;
        PauseChanged?.Invoke(paused);
    }

    internal static void RaiseQuitting()
    {
        foreach (var listener in Quitting?.GetInvocationList() ?? [])
        {
            try { ((Action)listener)(); }
            catch (Exception error) { EngineLog.Exception(error, "Saving before the end"); }
        }
        (HasFocus, IsPaused, WantsToQuit) = (true, false, false);
        (FocusChanged, PauseChanged, Quitting) = (null, null, null);
    }
}

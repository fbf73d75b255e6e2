namespace Lumavale.Engine;

/// <summary>What the system tells the program as a whole, and the request to end it.</summary>
public static class App
{
    /// <summary>Raised when the window gains (true) or loses (false) the keyboard.</summary>
    public static event Action<bool>? FocusChanged;

    /// <summary>Raised when the window is hidden (true) or comes back (false).</summary>
    public static event Action<bool>? PauseChanged;

    /// <summary>Raised when the program is about to end: the last moment to save.</summary>
    public static event Action? Quitting;

    /// <summary>Raised when a web page is to be opened. Without a window no browser opens it.</summary>
    public static event Action<Uri>? AddressOpened;

    public static bool HasFocus { get; private set; } = true;

    public static bool IsPaused { get; private set; }

    /// <summary>True once <see cref="Quit"/> was called; whoever steps the frames then stops.</summary>
    public static bool WantsToQuit { get; private set; }

    /// <summary>May be called on any thread.</summary>
    public static void Quit() => WantsToQuit = true;

    /// <summary>Shows a web page in the browser. Refuses anything but a web address, because the system would also start programs.</summary>
    public static void OpenAddress(string address)
    {
        if (!Web.IsAddress(address, out var uri))
        {
            EngineLog.Warning($"\"{address}\" is no web address");
            return;
        }
        EngineLog.Info($"Opening {uri}");
        Tell(AddressOpened, listener => listener(uri));
        Window.ShowPage(uri);
    }

    public static void SetFocus(bool focus)
    {
        if (HasFocus == focus) return;
        HasFocus = focus;
        Tell(FocusChanged, listener => listener(focus));
    }

    public static void SetPaused(bool paused)
    {
        if (IsPaused == paused) return;
        IsPaused = paused;
        Tell(PauseChanged, listener => listener(paused));
    }

    /// <summary>Tells everybody that the program ends, and then forgets all listeners and flags, for the next start.</summary>
    internal static void RaiseQuitting()
    {
        Tell(Quitting, static listener => listener());
        HasFocus = true;
        IsPaused = false;
        WantsToQuit = false;
        FocusChanged = null;
        PauseChanged = null;
        Quitting = null;
        AddressOpened = null;
    }

    /// <summary>Calls every listener, even after one has failed: a full disk must not keep the others from saving.</summary>
    static void Tell<T>(T? listeners, Action<T> call) where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { call(listener); }
            catch (Exception error) { EngineLog.Exception(error, listener.Method.DeclaringType?.Name); }
        }
    }
}

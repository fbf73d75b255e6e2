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

    /// <summary>A web page is shown in the browser; without a window only this tells of it.</summary>
    public static event Action<Uri>? AddressOpened;

    public static bool HasFocus { get; private set; } = true;

    public static bool IsPaused { get; private set; }

    /// <summary>True once <see cref="Quit"/> was called; whoever steps the frames then stops.</summary>
    public static bool WantsToQuit { get; private set; }

    /// <summary>May be called on any thread.</summary>
    public static void Quit() => WantsToQuit = true;

    /// <summary>Shows a web page outside the program. Anything but a web address is refused: the system would start programs just as well.</summary>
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

    internal static void RaiseQuitting()
    {
        Tell(Quitting, static listener => listener());
        (HasFocus, IsPaused, WantsToQuit) = (true, false, false);
        (FocusChanged, PauseChanged, Quitting, AddressOpened) = (null, null, null, null);
    }

    /// <summary>One listener that fails, as with a full disk, keeps no other from saving.</summary>
    static void Tell<T>(T? listeners, Action<T> call) where T : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(listeners))
        {
            try { call(listener); }
            catch (Exception error) { EngineLog.Exception(error, listener.Method.DeclaringType?.Name); }
        }
    }
}

using System.Diagnostics;

namespace Lumavale.Engine;

/// <summary>Shows web pages in the player's own browser.</summary>
public static class Browser
{
    /// <summary>Heard for each address that is opened; tests and headless runs open nothing else.</summary>
    public static event Action<Uri>? Opened;

    /// <summary>Only web addresses are opened: any other could start a program. False when that was refused or no browser was found.</summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var uri) || uri.Scheme is not ("http" or "https"))
        {
            EngineLog.Warning("An address that is no web page was not opened");
            return false;
        }
        Opened?.Invoke(uri);
        if (!Window.IsOpen) return true;
        try
        {
            using var browser = Process.Start(new ProcessStartInfo(uri.AbsoluteUri) { UseShellExecute = true });
            return true;
        }
        catch (Exception error) when (error is System.ComponentModel.Win32Exception or InvalidOperationException or FileNotFoundException)
        {
            EngineLog.Warning($"No browser opens {uri.Host}: {error.Message}");
            return false;
        }
    }
}

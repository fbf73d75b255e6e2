namespace Lumavale.Events;

/// <summary>An event whose look is downloaded when it is needed.</summary>
public interface IRemoteRealtimeEvent
{
    RemoteEventThemeInfo? DownloadedTheme { get; }

    RemoteEventThemeInfo? CurrentThemeInfo { get; }

    bool NeedsDownload { get; }

    bool IsCurrentThemeDownloaded { get; }

    /// <summary>Never fails, and doesn't wait for a download that is under way: <see cref="IsCurrentThemeDownloaded"/> tells how it went.</summary>
    Task DownloadEventAssets();
}

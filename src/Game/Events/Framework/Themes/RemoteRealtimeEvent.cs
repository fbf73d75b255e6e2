using Lumavale.Meta;

namespace Lumavale.Events;

/// <summary>An event with several looks: each schedule names one, and its pictures come from the content server when its time has come.</summary>
public abstract class RemoteRealtimeEvent<TPlayerData, TSchedule, TRemoteTheme> : RealtimeEventScriptable<TPlayerData, TSchedule>, IRemoteRealtimeEvent
    where TPlayerData : RemoteEventPlayerData, new()
    where TSchedule : RemoteEventSchedule
    where TRemoteTheme : RemoteEventThemeInfo
{
    const float SecondsAfterFailure = 5;

    public TRemoteTheme[] remoteEventThemes = [];

    /// <summary>True during a download, and in the pause after one that failed.</summary>
    public bool IsDownloading { get; private set; }

    public TRemoteTheme? DownloadedTheme { get; private set; }

    /// <summary>Theme of the running instance, or else of the one that could start.</summary>
    public virtual TRemoteTheme? CurrentThemeInfo
    {
        get
        {
            EventTheme? theme = TypedPlayerEventData.Theme;
            if (!TypedPlayerEventData.EventIsActive)
            {
                var schedule = GetFirstActiveSchedule() ?? (CanStartFirstInstanceImmediately ? GetNextActiveSchedule() : null);
                theme = schedule?.Theme;
            }
            return Array.Find(remoteEventThemes, entry => entry.Theme == theme);
        }
    }

    public bool HasDownloadedTheme => DownloadedTheme != null;

    public virtual bool IsCurrentThemeDownloaded => HasDownloadedTheme && DownloadedTheme == CurrentThemeInfo;

    public virtual bool NeedsDownload => !IsCurrentThemeDownloaded && (HasActiveSchedule || PlayerEventData.EventIsActive);

    RemoteEventThemeInfo? IRemoteRealtimeEvent.DownloadedTheme => DownloadedTheme;

    RemoteEventThemeInfo? IRemoteRealtimeEvent.CurrentThemeInfo => CurrentThemeInfo;

    public override Task InitializeEventAsync() => NeedsDownload ? DownloadEventAssets() : Task.CompletedTask;

    public override Task Prefetch() => Array.Find(remoteEventThemes, entry => entry.Theme == GetFirstActiveSchedule()?.Theme) is { } theme
        ? RemoteCatalog.Download(theme.Labels)
        : Task.CompletedTask;

    public virtual async Task DownloadEventAssets()
    {
        if (IsDownloading) return;
        if (CurrentThemeInfo is not { EventButtonReference: not "" } theme)
        {
            EngineLog.Error($"Invalid {(CurrentThemeInfo == null ? "remote event theme" : "event button reference")} {GetType().Name}");
            return;
        }
        IsDownloading = true;
        try
        {
            await RemoteCatalog.Download(theme.Labels);
            DownloadedTheme = theme;
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, "Failed to preload event!");
            await Wait.Seconds(SecondsAfterFailure);
        }
        finally { IsDownloading = false; }
    }

    /// <summary>Shows a popup of the event until it is closed; false when its pictures can't be had.</summary>
    public async Task<bool> ShowPanelAsync(PanelID panel, Action? failureAction = null)
    {
        if (!HasDownloadedTheme) await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, DownloadEventAssets());
        if (HasDownloadedTheme) await Service.Get<UIPanelService>().GetPanel(panel).ShowPopupAsync();
        else failureAction?.Invoke();
        return HasDownloadedTheme;
    }

    public override void UpdateFromSchedule(TSchedule schedule)
    {
        base.UpdateFromSchedule(schedule);
        TypedPlayerEventData.Theme = schedule.Theme;
    }

    protected override void SetNewEventData(TSchedule schedule) => TypedPlayerEventData.Theme = schedule.Theme;
}

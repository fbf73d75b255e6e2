using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The place of a themed event on the hub. It holds the button of the current theme, once that is downloaded.</summary>
public sealed class UI_EventButtonLoader : Component, IHubWidget
{
    public string eventID = "";

    SceneObject? spawnedEventButtonObject;
    RemoteEventThemeInfo? spawnedTheme;

    public IRemoteEventButton? SpawnedEventButton => spawnedEventButtonObject?.Get<IRemoteEventButton>();

    public void RefreshEventState()
    {
        var liveEvent = RealtimeEventService.Instance?.FindEventScriptable(eventID);
        if (liveEvent is IRemoteRealtimeEvent remote) FollowTheme(remote);
        else if (liveEvent != null) throw new InvalidOperationException($"Event {liveEvent} is not a remote realtime event!");
        Object.SetActive(SpawnedEventButton?.ShowEventButton == true);
        if (Object.ActiveSelf) SpawnedEventButton!.RefreshButtonEventState();
    }

    void FollowTheme(IRemoteRealtimeEvent liveEvent)
    {
        if (spawnedTheme != null && spawnedTheme == liveEvent.CurrentThemeInfo) return;
        spawnedEventButtonObject?.Destroy();
        spawnedEventButtonObject = null;
        spawnedTheme = liveEvent.IsCurrentThemeDownloaded ? liveEvent.DownloadedTheme : null;
        if (spawnedTheme != null)
        {
            spawnedEventButtonObject = Assets.Load<SceneObject>(spawnedTheme.EventButtonReference).Instantiate(Object);
            SpawnedEventButton!.Initialise();
        }
        else if (liveEvent.NeedsDownload) liveEvent.DownloadEventAssets().Forget(Name);
    }
}

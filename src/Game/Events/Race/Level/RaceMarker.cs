namespace Lumavale.Events;

/// <summary>Shows on the card before a level that it counts for the race.</summary>
public sealed class RaceMarker : Component
{
    public required SceneObject raceEventRootObj;

    protected override void OnEnable() =>
        raceEventRootObj.SetActive(RealtimeEventService.Find<RaceEventScriptable>() is { EventState: IRaceEvent.EventStates.Active, HasDownloadedTheme: true });
}

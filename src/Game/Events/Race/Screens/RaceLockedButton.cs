using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>Shows the locked button of this object until the player has reached the race.</summary>
public sealed class RaceLockedButton : Component, IHubWidget
{
    public void RefreshEventState()
    {
        if (RealtimeEventService.Find<RaceEventScriptable>() is { } race)
            Get<UI_LockedEventButton>()!.Setup(race.UnlockLevel, "Race_Title", hasNeverRun: race.Data is { EventIsActive: false, StartedEvents: 0 });
    }
}

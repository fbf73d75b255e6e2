using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>Has the locked button beside it keep the race's place until the player gets there.</summary>
public sealed class RaceLockedButton : Component, IHubWidget
{
    public void RefreshEventState()
    {
        if (RealtimeEventService.Find<RaceEventScriptable>() is { } race)
            Get<UI_LockedEventButton>()!.Setup(race.UnlockLevel, "Race_Title", race.Data is { EventIsActive: false, StartedEvents: 0 });
    }
}

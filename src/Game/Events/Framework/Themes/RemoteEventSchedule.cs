namespace Lumavale.Events;

public class RemoteEventSchedule : EventSchedule
{
    public EventTheme Theme { get; set; }
}

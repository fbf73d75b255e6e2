namespace Lumavale.Events;

public sealed class RaceEventSchedule : RemoteEventSchedule;

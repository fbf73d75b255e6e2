namespace Lumavale.Events;

public sealed class VersusEventSchedule : RemoteEventSchedule;

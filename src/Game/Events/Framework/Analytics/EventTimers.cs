namespace Lumavale.Events;

public sealed record EventTimers(DateTime endTime, TimeSpan timer, TimeSpan cooldown);

namespace Lumavale.Events;

public readonly record struct EventTimers(DateTime endTime, TimeSpan timer, TimeSpan cooldown);

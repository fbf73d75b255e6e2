namespace Lumavale.Events;

public readonly record struct EventSummary(string eventID, int pos);

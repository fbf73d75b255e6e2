namespace Lumavale.Events;

public sealed record EventSummary(string eventID, int pos);

namespace Lumavale.Outside.Analytics;

public sealed record AnalyticsItem(string Name, string Type, long Amount);

namespace Lumavale.Outside.Analytics;

public sealed record AnalyticsRealCurrency(string Type, long Amount);

namespace Lumavale.Outside.Analytics;

public sealed record AnalyticsVirtualCurrency(string Name, VirtualCurrencyKind Kind, long Amount);

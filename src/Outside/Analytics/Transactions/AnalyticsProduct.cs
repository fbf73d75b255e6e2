namespace Lumavale.Outside.Analytics;

/// <summary>One side of a transaction; without arguments it is nothing at all.</summary>
public sealed record AnalyticsProduct(
    AnalyticsRealCurrency? RealCurrency = null, List<AnalyticsVirtualCurrency>? VirtualCurrencies = null, List<AnalyticsItem>? Items = null);

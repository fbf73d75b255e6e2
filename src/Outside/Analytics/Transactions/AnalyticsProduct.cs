namespace Lumavale.Outside.Analytics;

/// <summary>One side of a transaction; <c>default</c> is nothing at all.</summary>
public readonly record struct AnalyticsProduct(
    AnalyticsRealCurrency? RealCurrency = null, List<AnalyticsVirtualCurrency>? VirtualCurrencies = null, List<AnalyticsItem>? Items = null);

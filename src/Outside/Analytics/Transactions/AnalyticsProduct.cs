namespace Lumavale.Outside.Analytics;

/// <summary>What is received or spent in a transaction. Without arguments, nothing.</summary>
public sealed record AnalyticsProduct(
    AnalyticsRealCurrency? RealCurrency = null, List<AnalyticsVirtualCurrency>? VirtualCurrencies = null, List<AnalyticsItem>? Items = null);

namespace Lumavale.Services;

/// <summary>One side of a transaction: money, currencies and items. The default is nothing.</summary>
public record struct AnalyticsProduct(AnalyticsRealCurrency? RealCurrency, List<AnalyticsVirtualCurrency>? VirtualCurrencies, List<AnalyticsItem>? Items);

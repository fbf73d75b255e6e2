namespace Lumavale.Outside.Analytics;

public sealed record AnalyticsTransaction(
    string ProductId, string TransactionId, string TransactionName, string StoreId, string StoreSourceId, TransactionKind TransactionType,
    AnalyticsProduct ProductsReceived, AnalyticsProduct ProductsSpent);

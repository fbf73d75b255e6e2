using Lumavale.Outside.Analytics;

namespace Lumavale.Events;

/// <summary>Something was spent or received in an event; whoever fires it need not know the event.</summary>
public readonly record struct OnGenericEventTransactionMade(
    string Source, string Name, bool IsSink, TransactionKind Type, AnalyticsProduct RecievedProduct, AnalyticsProduct SpentProduct);

using Lumavale.Outside.Analytics;

namespace Lumavale.Events;

/// <summary>Something of an event was bought. The cost is in cents.</summary>
public readonly record struct OnGenericEventIAPTransactionMade(string Source, int RealMoneyCost, AnalyticsProduct Product);

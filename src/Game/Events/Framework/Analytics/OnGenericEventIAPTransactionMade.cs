using Lumavale.Outside.Analytics;

namespace Lumavale.Events;

/// <summary>Something of an event was bought for so many cents.</summary>
public readonly record struct OnGenericEventIAPTransactionMade(string Source, int RealMoneyCost, AnalyticsProduct Product);

using Lumavale.Outside.Analytics;

namespace Lumavale.LevelFlow;

/// <summary>A level was won: events add what it has won them, for the report of the win.</summary>
public readonly record struct Match3ProductGain(List<AnalyticsProduct> GainProducts);

using Lumavale.Outside.Analytics;

namespace Lumavale.LevelFlow;

/// <summary>A level was won. Events add what the win has brought in them to <see cref="GainProducts"/>, for the report of the win.</summary>
public readonly record struct Match3ProductGain(List<AnalyticsProduct> GainProducts);

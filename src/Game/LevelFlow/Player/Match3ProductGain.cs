using Lumavale.Outside.Analytics;

namespace Lumavale.LevelFlow;

/// <summary>A level was won. Each timed event adds what the player has gained in it to <see cref="GainProducts"/>, for the report of the win.</summary>
public readonly record struct Match3ProductGain(List<AnalyticsProduct> GainProducts);

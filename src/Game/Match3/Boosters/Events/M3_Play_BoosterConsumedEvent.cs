namespace Lumavale.Match3;

/// <summary>A used booster was paid, or was free.</summary>
public readonly record struct M3_Play_BoosterConsumedEvent(string BoosterType);

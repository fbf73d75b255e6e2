namespace Lumavale.Match3;

/// <summary>The use of a booster is accounted for.</summary>
public readonly record struct M3_Play_BoosterConsumedEvent(string BoosterType);

namespace Lumavale.Match3;

/// <summary>The player has taken a booster in the hand; null when it was put back.</summary>
public readonly record struct M3_Play_BoosterToggledEvent(string? CurrentlyEnabledBooster);

namespace Lumavale.Match3;

/// <summary>The player took a booster in the hand, or none.</summary>
public readonly record struct M3_Play_BoosterToggledEvent(string? CurrentlyEnabledBooster);

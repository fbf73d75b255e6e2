namespace Lumavale.Services;

/// <summary>Earned, bought, or both.</summary>
public enum VirtualCurrencyKind { GRIND, PREMIUM, PREMIUM_GRIND }

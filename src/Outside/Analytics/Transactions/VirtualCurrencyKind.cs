namespace Lumavale.Outside.Analytics;

public enum VirtualCurrencyKind { GRIND, PREMIUM, PREMIUM_GRIND }

namespace Lumavale.Events;

/// <summary>The colour of a tier's gift box.</summary>
public enum SpecialRewardTierType { None, RedRibbonGiftbox, BlueRibbonGiftbox, PurpleRibbonGiftbox }

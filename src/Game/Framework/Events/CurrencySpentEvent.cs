namespace Lumavale.Framework;

/// <summary>A currency of the player shrank by this amount.</summary>
public readonly record struct CurrencySpentEvent(string CurrencyCode, int Amount);

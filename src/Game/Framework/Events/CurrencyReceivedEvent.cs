namespace Lumavale.Framework;

/// <summary>A currency of the player grew by this amount.</summary>
public readonly record struct CurrencyReceivedEvent(string CurrencyCode, int Amount);

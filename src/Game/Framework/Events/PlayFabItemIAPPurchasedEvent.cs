namespace Lumavale.Framework;

/// <summary>A bundle of the store was bought.</summary>
public readonly record struct PlayFabItemIAPPurchasedEvent(string ProductId, bool BonusCurrencyClaimed);

namespace Lumavale.Framework;

/// <summary>A bundle of the store was bought. <see cref="BonusCurrencyClaimed"/> is always false.</summary>
public readonly record struct PlayFabItemIAPPurchasedEvent(string ProductId, bool BonusCurrencyClaimed);

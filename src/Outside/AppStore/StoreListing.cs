namespace Lumavale.Outside.AppStore;

/// <summary>A product as the store offers it to this player.</summary>
public sealed record StoreListing(string Id, string Title, string Description, string CurrencyCode, decimal Price, string PriceText);

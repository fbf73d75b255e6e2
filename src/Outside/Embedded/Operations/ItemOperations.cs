using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>What a player owns, and buying with the game's own currencies.</summary>
static class ItemOperations
{
    [Operation]
    static JsonNode? GetUserInventory(Request request) =>
        PlayFabJson.Write(new GetUserInventoryResult { Inventory = [.. request.Player.Inventory.Items], VirtualCurrency = request.Player.Stored.Balances });

    /// <summary>The answer holds no balance: the game works it out from the bought instance's price and the catalogue.</summary>
    [Operation]
    static JsonNode PurchaseItem(Request request) => request.Once(() =>
    {
        var item = request.Backend.Title.Item(request.Body.Name("ItemId"));
        string currency = request.Body.Name("VirtualCurrency");
        if (item.VirtualCurrencyPrices is not { } prices || !prices.TryGetValue(currency, out uint price))
            throw new Refusal(PlayFabErrorCode.WrongVirtualCurrency, $"{item.ItemId} is not sold for {currency}");
        if (request.Body.Number("Price") != price) throw new Refusal(PlayFabErrorCode.WrongPrice, $"{item.ItemId} costs {price} {currency}");

        var inventory = request.Player.Inventory;
        var changes = new Changes(request.Player.Stored);
        inventory.Pay(currency, (int)price);
        if (item.Bundle != null) inventory.Keep(item); // the answer names the bundle before its contents
        inventory.Give(item.ItemId);
        var granted = changes.Granted.ToLookup(instance => instance.ItemId == item.ItemId);
        var bought = granted[true].Single() with { UnitCurrency = currency, UnitPrice = price, UsesIncrementedBy = 1 };
        return PlayFabJson.Write(new PurchaseItemResult { Items = [bought, .. granted[false]] })!;
    });
}

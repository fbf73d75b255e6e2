/*
 * Connects the game's inventory to PlayFab. Catalogue and inventory reads run through the server
 * adapter's Authenticated; a purchase runs in its Exclusive; revoking items goes through the
 * player's script call. ApplyChangesToInventory sends nothing: it feeds reported changes to an
 * InventoryDraft and builds a new inventory, leaving the current one as it was.
 */
using System.Text.Json.Nodes;
using Lumavale.Outside.PlayFab;
using static Lumavale.Backend.PlayFabServerAdapter;

namespace Lumavale.Backend;

/// <inheritdoc cref="IInventoryInterface"/>
sealed class PlayFabInventoryAdapter(PlayFabServerAdapter serverAdapter) : IInventoryInterface
{
    public IInventory ParseInventory(JsonNode json) => From(json.To<GetUserInventoryResult>()!);

    /// <summary>
    /// A null or empty version means the one in PlayFabVersion.
    /// </summary>
    public async Task<IReadOnlyList<CatalogItem>> GetCatalogAsync(string? catalogVersion = null) => await serverAdapter.Authenticated(async () =>
        VerifyPlayFabError(await ClientAPI.GetCatalogItems(catalogVersion.IsNullOrEmpty() ? PlayFabVersion.CatalogVersion : catalogVersion)).Catalog);

    public Task<IInventory> GetInventoryAsync(bool freshFetch) => serverAdapter.Authenticated<IInventory>(async () =>
    {
        if (freshFetch) return From(VerifyPlayFabError(await ClientAPI.GetUserInventory()));
        // This is the state at the last login; purchases and uses since then aren't in it.
        var login = serverAdapter.Authentication.LoginResultInfo!;
        return PlayFabInventory.From(login.UserInventory, login.UserVirtualCurrency);
    });

    /// <summary>Waits for its turn like a function call, so that no function's answer brings a new balance in between.</summary>
    public async Task<IInventory> PurchaseItemAsync(ICatalogItem item, string currencyCode)
    {
        var user = ServerService.User;
        // Drawn outside the lambda, so that running the lambda again sends the same id for the
        // same purchase.
        string requestId = RequestIds.Next(nameof(PurchaseItem));
        // The lambda returns the inventory to use, or null when it must be fetched.
        var bought = await serverAdapter.Exclusive($"Purchase '{item.ItemId}'", async () =>
        {
            // Read when the turn comes, from the catalogue in force rather than from the item
            // passed in. An unlisted item counts as price 0; a listed one without this currency
            // throws.
            uint price = ServerService.GetCatalogItem(item.ItemId)?.VirtualCurrencyPrices[currencyCode] ?? 0;
            // Kept to notice, by comparing references, whether the inventory was replaced while
            // the request was under way.
            var before = user.Inventory;
            var answer = await ClientAPI.PurchaseItem(item.ItemId, currencyCode, (int)price, requestId);
            // Tested before VerifyPlayFabError, because a lack of funds is an ordinary outcome
            // here and not an exception.
            if (answer.Error?.Error == PlayFabErrorCode.InsufficientFunds)
            {
                EngineLog.Error("Insufficient Funds!");
                return user.FetchedInventory;
            }
            var items = VerifyPlayFabError(answer).Items;
            // The answer holds no balance, so the game subtracts the price itself. After a second attempt, or with a newer inventory, that may have happened
            // already: then the inventory is fetched again.
            if (RequestIds.IsRepetition || user.Inventory != before || items is not { Count: > 0 }) return null;
            // The purchase has gone through by now, so a failure to apply it locally is logged and
            // answered with a fetch, not reported as a failed purchase.
            try { return user.UpdateLocalInventoryFromItems(items); }
            catch (Exception error)
            {
                EngineLog.Exception(error, $"What the purchase of {item.ItemId} has brought");
                return null;
            }
        });
        // The fetch begins only after the exclusive turn has ended.
        return bought ?? await user.FetchInventory(freshFetch: true);
    }

    public async Task<IInventory> RevokeItemsAsync(IEnumerable<ItemInventoryQuantity>? items)
    {
        var user = ServerService.User;
        var request = new ConsumeItems.Request
        {
            items = [.. (items ?? []).Select(used => new ConsumeItems.ServerItemInventoryQuantity(used.Count, used.Item.ItemInstanceId, used.Item.ItemId))],
        };
        // Without a positive count nothing is sent. With counts of 0 and 2, both entries go out.
        if (request.items.Any(used => used.Count > 0)) await user.RunGenericUpdateServerScript(ConsumeItems.FunctionName, request);
        return user.FetchedInventory;
    }

    public IInventory ApplyChangesToInventory(
        IInventory? currentInventory, IReadOnlyDictionary<string, int>? updatedCurrencies,
        IEnumerable<ItemInstance?>? updatedItems, IReadOnlySet<string>? removedItems)
    {
        if (currentInventory == null) throw new InvalidOperationException("Current inventory is null");
        // Removed instances are left out first, so a use that names one of them no longer finds it
        // and throws.
        var draft = new InventoryDraft(currentInventory.Items.Where(item => removedItems?.Contains(item.ItemInstanceId) != true));
        // Null entries are skipped. If a change throws, the draft is dropped and no new inventory
        // comes about.
        foreach (var change in (updatedItems ?? []).OfType<ItemInstance>()) draft.Apply(change);
        // A copy, so that the current inventory keeps its balances.
        var balances = currentInventory.VirtualCurrency.ToDictionary();
        // Each value replaces the old one: 100 updated with 70 becomes 70. Currencies not named
        // keep their balance.
        if (updatedCurrencies != null)
            foreach (var (code, balance) in updatedCurrencies) balances[code] = balance;
        return new PlayFabInventory([.. draft.Items], balances);
    }

    static PlayFabInventory From(GetUserInventoryResult result) => PlayFabInventory.From(result.Inventory, result.VirtualCurrency);
}

using System.Text.Json;
using System.Text.Json.Nodes;
using Lumavale.LevelFlow;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

// What the player owns. The inventory follows the changes that the backend reports; when one doesn't fit, it is fetched again.
public sealed partial class User
{
    static readonly string[] announcedCurrencies = [VirtualCurrencyNames.Cash, VirtualCurrencyNames.Gems, VirtualCurrencyNames.Stars];

    public IInventory? Inventory { get; private set; }

    public Currency Currency { get; }

    internal IInventory FetchedInventory => Inventory ?? throw new InvalidOperationException("No inventory!");

    /// <param name="freshFetch">True to ask the backend; false for the inventory of the last login.</param>
    public async Task<IInventory> FetchInventory(bool freshFetch)
    {
        while (true)
        {
            var before = Inventory;
            var fetched = await serverInterface.Inventory.GetInventoryAsync(freshFetch);
            // An answer that has changed the inventory meanwhile may be newer than this.
            if (!freshFetch || Inventory == before) return UpdateInventory(fetched);
        }
    }

    /// <summary>
    /// Buys an item behind the purchase blocker, and has the player try again when the connection fails. A player who can't afford it gets back the
    /// inventory that they had.
    /// </summary>
    /// <param name="currencyCode">Null for the first currency in which the item has a price.</param>
    public async Task<IInventory> PurchaseItemAsync(ICatalogItem item, string? currencyCode = null)
    {
        string code = currencyCode.IsNullOrEmpty() ? item.VirtualCurrencyPrices.Keys.First() : currencyCode;
        try
        {
            var bought = await AsyncCall.TryAllowRetry(() =>
            {
                RequireSignedIn();
                return serverInterface.Inventory.PurchaseItemAsync(item, code);
            }, "Error_Title", "Error_NotSaved", AsyncCall.LoadingScreenType.PurchaseBlocker);
            return UpdateInventory(bought.Result!);
        }
        catch
        {
            // The player may have paid: perhaps only the answer was lost.
            FetchInventoryOnError();
            throw;
        }
    }

    public async Task<IInventory> RevokeItemsAsync(IEnumerable<ItemInventoryQuantity> items)
    {
        RequireSignedIn();
        return UpdateInventory(await serverInterface.Inventory.RevokeItemsAsync(items));
    }

    public async Task<IInventory> GrantItemDirectlyAsync(ICatalogItem item)
    {
        await RunGenericUpdateServerScript(GrantItemDirectly.FunctionName, new GrantItemDirectly.Request { ItemId = item.ItemId });
        return FetchedInventory;
    }

    public async Task<IInventory> Debug_SetVirtualCurrencyAsync(string currencyCode, int amount)
    {
        await RunGenericUpdateServerScript(SetCurrency.FunctionName, new SetCurrency.Request { currencyCode = currencyCode, newAmount = amount });
        return FetchedInventory;
    }

    public void LocallySetBoosterAmount(string boosterType, int boosterAmount)
    {
        if (Inventory == null || FindBooster(boosterType) is not { } item) return;
        item.Count = boosterAmount;
        EventManager.Fire(this, new UserDataUpdatedEvent());
    }

    /// <summary>The player's stack of a booster; null when they have none.</summary>
    public IInventoryItem? FindBooster(string boosterType)
    {
        string itemId = QVMatch3API.BoosterTypeToItemID[boosterType];
        return FetchedInventory.Items.FirstOrDefault(item => item.ItemId == itemId);
    }

    public IInventory UpdateLocalInventoryFromItems(IEnumerable<ItemInstance> updatedItems) => Apply(balances: [], items: [.. updatedItems], removed: null);

    /// <summary>Reads the inventory in the background until that succeeds. It is for errors after which the inventory may have changed without the game's knowledge.</summary>
    public void FetchInventoryOnError() => ReadUntilItComes(nameof(FetchInventory), () => FetchInventory(freshFetch: true));

    /// <summary>Replaces the inventory. Listeners of the currency events still see the old balances.</summary>
    IInventory UpdateInventory(IInventory inventory)
    {
        if (Inventory is { } previous)
            foreach (string code in announcedCurrencies) FireCurrencyChangedEvent(previous, inventory, code);
        Inventory = inventory;
        EventManager.Fire(this, new UserDataUpdatedEvent());
        return inventory;
    }

    void FireCurrencyChangedEvent(IInventory previous, IInventory next, string code)
    {
        int change = next.VirtualCurrency.GetValueOrDefault(code) - previous.VirtualCurrency.GetValueOrDefault(code);
        if (change > 0) EventManager.Fire(this, new CurrencyReceivedEvent(code, change));
        else if (change < 0) EventManager.Fire(this, new CurrencySpentEvent(code, -change));
    }

    void UpdateCurrencyInventory(IInventory balances) =>
        UpdateInventory(serverInterface.Inventory.ApplyChangesToInventory(Inventory, balances.VirtualCurrency, updatedItems: null, removedItems: null));

    void UpdateInventoryChanges(JsonNode token)
    {
        var report = (JsonObject)token;
        var changes = report.To<InventoryChanges>()!;
        Dictionary<string, int> balances = [];
        foreach (var change in changes.virtualCurrencyChanges ?? [])
            if (change != null) balances[change["VirtualCurrency"].To<string>()!] = change["Balance"].To<int>();
        Apply(balances, [.. (changes.itemChanges ?? []).OfType<JsonObject>().Select(ReadItem)], changes.removedItems?.ToHashSet());

        static ItemInstance ReadItem(JsonObject change)
        {
            if (change["Result"]?.GetValueKind() == JsonValueKind.False)
                throw new InvalidOperationException($"Cloudscript failed to grant item with ID \"{change["ItemId"]}\", it may be missing from the catalog!");
            return change.To<ItemInstance>()!;
        }
    }

    /// <summary>Applies changes to the inventory. An item's price is taken off the balances, and the currencies in a bundle are added to them.</summary>
    IInventory Apply(Dictionary<string, int> balances, List<ItemInstance> items, HashSet<string>? removed)
    {
        foreach (var item in items)
        {
            // One answer may grant an item and use it: the use has no item id, and the player doesn't own the item yet.
            string? id = !item.ItemId.IsNullOrEmpty() ? item.ItemId
                : FetchedInventory.Items.FirstOrDefault(owned => owned.ItemInstanceId == item.ItemInstanceId)?.ItemId
                ?? items.Find(other => other.ItemInstanceId == item.ItemInstanceId)!.ItemId;
            var listed = ServerService.GetCatalogItem(id) ?? throw new InvalidOperationException($"Cannot find catalog item for item: \"{item.ItemId}\"");
            if (item.UnitPrice != 0) Add(item.UnitCurrency!, -(int)item.UnitPrice);
            foreach (var (code, quantity) in listed.BundleCurrencies) Add(code, quantity * (item.UsesIncrementedBy ?? 1));
        }
        return UpdateInventory(serverInterface.Inventory.ApplyChangesToInventory(Inventory, balances, items, removed));

        void Add(string code, int amount) =>
            balances[code] = (balances.TryGetValue(code, out int balance) ? balance : Currency.GetCurrencyAmount(code)) + amount;
    }
}

using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>
/// What has changed in a player's belongings and statistics since this object was made. It finds the changes by comparing, so an answer can't disagree with
/// what is stored.
/// </summary>
sealed class Changes(Player player)
{
    readonly Dictionary<string, int> balances = new(player.Balances);
    readonly Dictionary<string, int?> uses = player.Items.ToDictionary(item => item.ItemInstanceId!, item => item.RemainingUses);
    readonly Dictionary<string, StatisticValue> statistics = new(player.Statistics);

    /// <summary>New instances and stacks that have grown.</summary>
    public IEnumerable<ItemInstance> Granted => player.Items.Where(item => item.RemainingUses > uses.GetValueOrDefault(item.ItemInstanceId!, 0));

    /// <summary>Adds a member for each kind of change that there is.</summary>
    public void WriteTo(JsonObject data)
    {
        var inventory = new JsonObject();
        Add(inventory, "virtualCurrencyChanges", new JsonArray([.. CurrencyChanges().Select(PlayFabJson.Write)]));
        Add(inventory, "itemChanges", new JsonArray([.. Granted.Concat(Used()).Select(PlayFabJson.Write)]));
        Add(inventory, "removedItems", new JsonArray([.. uses.Keys.Except(player.Items.Select(item => item.ItemInstanceId)).Select(id => (JsonNode?)id)]));
        Add(data, "InventoryChanges", inventory);

        var differences = new JsonObject();
        var versions = new JsonObject();
        foreach (var (name, now) in player.Statistics)
        {
            var before = statistics.GetValueOrDefault(name);
            if (now.Value != before?.Value) differences[name] = now.Value - (before?.Value ?? 0);
            if (now.Version != (before?.Version ?? 0)) versions[name] = now.Version;
        }
        Add(data, "StatisticUpdates", differences);
        Add(data, "StatisticVersionUpdates", versions);
    }

    IEnumerable<ModifyUserVirtualCurrencyResult> CurrencyChanges() =>
        from now in player.Balances
        let change = now.Value - balances.GetValueOrDefault(now.Key)
        where change != 0
        select new ModifyUserVirtualCurrencyResult { PlayFabId = player.Id, VirtualCurrency = now.Key, Balance = now.Value, BalanceChange = change };

    /// <summary>Items of which some were used. The game tells them from granted ones by the empty item id.</summary>
    IEnumerable<ItemInstance> Used() =>
        from item in player.Items
        where item.RemainingUses < uses.GetValueOrDefault(item.ItemInstanceId!)
        select new ItemInstance { ItemId = "", ItemInstanceId = item.ItemInstanceId, RemainingUses = item.RemainingUses };

    static void Add(JsonObject owner, string name, JsonNode part)
    {
        if (part is JsonArray { Count: > 0 } or JsonObject { Count: > 0 }) owner[name] = part;
    }
}

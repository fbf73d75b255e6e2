using System.Text.Json.Nodes;

namespace Lumavale.Backend;

// When an item is on offer: from its "act" to its "expires", or for its "duration" from the moment the player first saw it.
public sealed partial class CatalogFilterService
{
    /// <summary>An id that isn't in the catalogue. Its first view stands for the player's first visit to the store.</summary>
    public const string StoreViewedId = "FakeItem_StoreViewed";

    const string ViewTimesKey = "BundleViewTimes";

    /// <summary>Seconds in which first views are collected for one save.</summary>
    const float SavingDelay = 5;

    readonly OrderedDictionary<string, ItemExtraData> itemExtraData = [];
    bool onSavingDelay;

    static DateTime Now => ServerService.Server.ServerTimeUTCNow;

    /// <summary>True when an item of the catalogue is on offer now. Any other id counts as viewable.</summary>
    /// <param name="startViewTimer">True when the player sees the item now.</param>
    public bool IsItemViewable(string? itemID, bool startViewTimer)
    {
        if (itemID == null) return false;
        if (ShowsAll) return true;
        if (Now < itemExtraData.GetValueOrDefault(itemID)?.AvailableTime) return false;
        var expiry = GetItemExpiryTime(itemID, startViewTimer);
        if (expiry != default && Now >= expiry) return false;
        return ServerService.GetCatalogItem(itemID) is not { } item || !IsItemHidden(item);
    }

    /// <summary>When the item expires; <c>default</c> when it never does.</summary>
    /// <inheritdoc cref="IsItemViewable"/>
    public DateTime GetItemExpiryTime(string? itemID, bool startViewTimer)
    {
        if (itemID == null) return default;
        var times = itemExtraData.GetValueOrDefault(itemID) ?? new();
        // Both are negated, because every comparison with a missing time is false.
        // If the item has no times yet, this view counts from the next call on.
        if (startViewTimer && !(Now >= times.ExpiryTime) && !(Now <= times.AvailableTime)) RecordViewedItem(itemID);
        if (ServerService.GetCatalogItem(itemID) is not { } item) return default;
        if (times.LastViewedTime is { } seen && item.CustomData.GetValueOrDefault("duration") is JsonValue value && value.TryGetValue(out int seconds))
            return seen.AddSeconds(seconds);
        return times.ExpiryTime ?? default;
    }

    /// <summary>Notes when the player first sees the item. Later calls change nothing.</summary>
    public void RecordViewedItem(string itemID)
    {
        var times = itemExtraData.GetOrAdd(itemID);
        if (times.LastViewedTime != null) return;
        times.LastViewedTime = Now;
        SaveBundleViewTimes().Forget("Saving when bundles were seen");
    }

    internal DateTime? FindFirstView(Predicate<string> isItem) => itemExtraData.FirstOrDefault(entry => isItem(entry.Key)).Value?.LastViewedTime;

    async Task SaveBundleViewTimes()
    {
        if (onSavingDelay) return;
        onSavingDelay = true;
        await Wait.Seconds(SavingDelay);
        onSavingDelay = false;
        var seen = itemExtraData.Where(entry => entry.Value.LastViewedTime != null).ToDictionary(entry => entry.Key, entry => entry.Value.LastViewedTime);
        await ServerService.Server.UserData.SaveAsync(ViewTimesKey, JsonHelper.ToNode(seen), UserDataStorageType.TitleData, "Bundle view times changed");
    }

    void ImportBundleViewTimes()
    {
        var userData = ServerService.User.DownloadedUserData ?? throw new InvalidOperationException("Could not find downloaded user data!");
        OnUserDataUpdate(userData.GetValueOrDefault(ViewTimesKey));
    }

    void OnUserDataUpdate(JsonNode? viewTimes)
    {
        foreach (var (id, time) in viewTimes.To<Dictionary<string, DateTime>>() ?? []) itemExtraData.GetOrAdd(id).LastViewedTime = time;
        OverrideCatalog();
    }

    void StoreCatalogData(ICatalogItem item)
    {
        // An item whose expiry can't be read gets neither time.
        if (Read("expires", "Failed to parse expire time", (times, time) => times.ExpiryTime = time))
            Read("act", "Failed to parse activates time", (times, time) => times.AvailableTime = time);

        bool Read(string key, string error, Action<ItemExtraData, DateTime> store)
        {
            if (item.CustomData.GetValueOrDefault(key) is not JsonValue value || !value.TryGetValue(out string? text)) return true;
            var times = itemExtraData.GetOrAdd(item.ItemId);
            var time = TimeUtils.ParseUtc(text);
            if (time == null) EngineLog.Error($"{error}: {text}");
            else store(times, time.Value);
            return time != null;
        }
    }

    sealed class ItemExtraData
    {
        public DateTime? ExpiryTime { get; set; }
        public DateTime? AvailableTime { get; set; }

        /// <summary>When the player first saw the item.</summary>
        public DateTime? LastViewedTime { get; set; }
    }
}

using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>What the backend holds for all players: title data, catalogue, currencies and rivals.</summary>
public sealed class Title
{
    public const string RealMoney = "RM", HashKey = "CatalogHash", VersionsKey = "Versions2";

    /// <summary>JSON text by key.</summary>
    public Dictionary<string, string> Data { get; } = [];

    /// <summary>There is one catalogue, which is served under whatever version is asked for.</summary>
    public List<CatalogItem> Catalogue { get; } = [];

    public Dictionary<string, int> StartingBalances { get; } = [];

    public EndlessRivals Rivals { get; set; } = new();

    /// <summary>Changes with anything that a client keeps in its cache.</summary>
    public int Hash
    {
        get
        {
            var all = new JsonArray([.. Data.Select(entry => (JsonNode)$"{entry.Key}={entry.Value}"), .. Catalogue.Select(PlayFabJson.Write)]);
            return BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(all.ToJsonString())));
        }
    }

    /// <summary>Everybody is a developer, once every version's configuration says so.</summary>
    public bool IsInDevelopment =>
        Data.Where(entry => entry.Key.EndsWith("_QVConfig", StringComparison.Ordinal)).Select(entry => Fields.Parse(entry.Value, entry.Key).Flag("development"))
            .DefaultIfEmpty().All(development => development);

    /// <summary>Joins the authored files. What can't be used is logged and left out. Main thread only.</summary>
    public static Title Load()
    {
        var (title, sets) = (new Title(), new Dictionary<string, string>());
        var files = Assets.LoadAll<TitleContent>("backend/title").ToList();
        foreach (var file in files)
        {
            foreach (var (key, text) in file.Data) Take(file, nameof(Data), key, () => Join(title.Data, key, CheckJson(text)));
            foreach (var (code, amount) in file.StartingBalances) Take(file, nameof(StartingBalances), code, () => Join(title.StartingBalances, code, CheckBalance(file, code, amount)));
            foreach (var (name, contents) in file.Sets) Take(file, nameof(file.Sets), name, () => Join(sets, name, contents));
            title.Rivals = file.Rivals ?? title.Rivals;
        }
        // Without them nothing could be sold, and what is won meanwhile would be lost.
        if (files.Count > 0 && Array.Find([Inventory.Coins, Inventory.Stars], code => !title.IsCurrency(code)) is { } missing)
        {
            string problem = $"{nameof(StartingBalances)}: There is no \"{missing}\"";
            throw new ContentException([.. Assets.Slips, files.Find(file => file.StartingBalances.Count > 0) is { } file ? Assets.Locate(file, problem) : new ContentException("backend/title", problem)]);
        }
        foreach (var file in files.Where(file => file.Data.ContainsKey(VersionsKey))) Take(file, nameof(Data), VersionsKey, title.CheckVersions);
        var entries = files.SelectMany(file => file.Catalogue, (file, entry) => (File: file, Entry: entry)).ToList();
        foreach (var (file, entry) in entries) Take(file, nameof(Catalogue), entry.Id, () => title.Add(entry.ToItem(sets, title.IsCurrency)));
        foreach (var (file, entry) in entries)
        {
            Take(file, nameof(Catalogue), entry.Id, () => title.CheckItem(entry.Id));
            // It stays, or all that holds it would go, too.
            if (TextValue.FindMistake(entry.Class, typeof(ItemClasses)) is { } mistake) Assets.Report(file, $"Catalogue: {entry.Id}: Class: {mistake}");
        }
        return title;
    }

    void Add(CatalogItem item)
    {
        if (Find(item.ItemId) != null) throw new FormatException("There is another one");
        if (!string.IsNullOrWhiteSpace(item.CustomData)) CheckJson(item.CustomData);
        Catalogue.Add(item);
    }

    /// <summary>A game whose version has no documents asks its player to update.</summary>
    void CheckVersions()
    {
        foreach (var version in Data.TryGetValue(VersionsKey, out string? versions) ? JsonNode.Parse(versions)!.AsArray() : [])
            if (version?["TitleDataVersionKey"]?.ToString() is var key && !Data.ContainsKey($"{key}_QVConfig")) throw new FormatException($"TitleDataVersionKey: There is no \"{key}_QVConfig\"");
    }

    void CheckItem(string id)
    {
        if (Find(id) is not { } item) return;
        string? mistake = item.Bundle?.BundledItems?.Find(part => Find(part) is not { Bundle: null }) is { } wrong ? $"Contents: {wrong} is unknown, or a bundle itself"
            : item is { ItemClass: ItemClasses.Product, VirtualCurrencyPrices.Count: 0 } ? "Cents: The store sells nothing without a price"
            : null;
        if (mistake == null) return;
        Catalogue.Remove(item);
        throw new FormatException(mistake);
    }

    public bool IsCurrency(string code) => StartingBalances.ContainsKey(code);

    public CatalogItem? Find(string itemId) => Catalogue.Find(item => item.ItemId == itemId);

    /// <summary>An item that can be given. A hidden one can't: the game would not know what it has got.</summary>
    public CatalogItem Item(string itemId) => Find(itemId) is { } item && !string.Equals(Custom(item, "hidden"), "true", StringComparison.OrdinalIgnoreCase)
        ? item
        : throw new Refusal(PlayFabErrorCode.ItemNotFound, $"The catalogue has no item {itemId}");

    /// <summary>By its item id, or by its type ("Hammer").</summary>
    public CatalogItem Booster(string name) =>
        Catalogue.Find(item => item.ItemClass == ItemClasses.Booster && (item.ItemId == name || Custom(item, "BoosterType") == name))
        ?? throw new Refusal(PlayFabErrorCode.ItemNotFound, $"The catalogue has no booster {name}");

    /// <summary>The title data under these keys, or all of it.</summary>
    internal Dictionary<string, string> Published(List<string> keys) =>
        Data.Append(new(HashKey, Hash.ToString(CultureInfo.InvariantCulture))).Where(entry => keys.Count == 0 || keys.Contains(entry.Key)).ToDictionary();

    static string? Custom(CatalogItem item, string key) => string.IsNullOrWhiteSpace(item.CustomData) ? null : JsonNode.Parse(item.CustomData)?[key]?.ToString();

    static void Join<T>(Dictionary<string, T> whole, string key, T value)
    {
        if (!whole.TryAdd(key, value)) throw new FormatException("There is another one");
    }

    /// <summary>Without its currency the whole catalogue would go, so a wrong balance is none.</summary>
    static int CheckBalance(TitleContent file, string code, int amount)
    {
        if (amount < 0) Assets.Report(file, $"{nameof(StartingBalances)}: {code}: {amount} is less than 0");
        return Math.Max(0, amount);
    }

    static string CheckJson(string text)
    {
        using var read = JsonDocument.Parse(text);
        return text;
    }

    static void Take(TitleContent file, string field, string row, Action add)
    {
        try { add(); }
        catch (Exception error) when (error is FormatException or JsonException) { Assets.Report(file, $"{field}: {row}: {error.Message}"); }
    }
}

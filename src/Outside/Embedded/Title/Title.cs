using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>What the backend holds for all players: title data, catalogue, currencies and rivals.</summary>
public sealed partial class Title
{
    const string BoosterType = nameof(BoosterType);
    public const string RealMoney = "RM", HashKey = "CatalogHash", VersionsKey = "Versions2", Folder = "backend/title";

    readonly Dictionary<string, TitleContent> files = [];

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
        var files = Assets.LoadAll<TitleContent>(Folder).ToList();
        foreach (var file in files)
        {
            FindDocuments(file);
            foreach (var (key, text) in file.Data) title.files.TryAdd(key, file);
            foreach (var (key, text) in file.Data) Take(file, nameof(Data), key, () => Join(title.Data, key, CheckJson(file, $"{nameof(Data)}: {key}", text, key == VersionsKey ? JsonValueKind.Array : JsonValueKind.Object)));
            foreach (var (code, amount) in file.StartingBalances) Take(file, nameof(StartingBalances), code, () => Join(title.StartingBalances, code, CheckBalance(file, code, amount)));
            foreach (var (name, contents) in file.Sets) Take(file, nameof(file.Sets), name, () => Join(sets, name, contents));
            title.Rivals = file.Rivals ?? title.Rivals;
        }
        if (files.Count > 0) title.FillGaps(files);
        var entries = files.SelectMany(file => file.Catalogue, (file, entry) => (File: file, Entry: entry)).ToList();
        if (entries.Count > 0) FindNeeded(entries);
        foreach (var (file, entry) in entries) entry.Complete(problem => Assets.Report(file, $"{nameof(Catalogue)}: {entry.Id}: {problem}"));
        title.FindContents(files, sets, entries);
        foreach (var (file, entry) in entries) title.TakeItem(file, entry.Id, () => title.Add(file, entry.ToItem(sets, title.IsCurrency)));
        // What holds others comes last: it goes with any of them.
        foreach (var (file, entry) in entries.OrderBy(line => line.Entry.Contents != null)) title.TakeItem(file, entry.Id, () => title.CheckItem(entry.Id));
        return title;
    }

    void Add(TitleContent file, CatalogItem item)
    {
        if (Find(item.ItemId) != null) throw new FormatException("There is another one");
        string place = $"{nameof(Catalogue)}: {item.ItemId}: {nameof(item.CustomData)}";
        if (!string.IsNullOrWhiteSpace(item.CustomData)) item.CustomData = CheckJson(file, place, item.CustomData, JsonValueKind.Object);
        CheckType(item, problem => Assets.Report(file, $"{place}: {problem}"));
        Catalogue.Add(item);
    }

    /// <summary>Without its currencies the game could sell nothing, and what is won meanwhile would be lost; without the documents of its version it asks for an update.</summary>
    void FillGaps(List<TitleContent> files)
    {
        if (!files.Exists(file => file.Rivals != null)) ReportMissing(null, nameof(Rivals), "");
        foreach (string code in (string[])[Inventory.Coins, Inventory.Stars])
            if (StartingBalances.TryAdd(code, 0)) ReportMissing(files.Find(file => file.StartingBalances.Count > 0), nameof(StartingBalances), $"There is no \"{code}\"");

        var (rows, ranges) = (Data.TryGetValue(VersionsKey, out string? table) ? JsonNode.Parse(table)!.AsArray() : [], new HashSet<string>());
        int wrong = rows.RemoveAll(row =>
        {
            string? mistake = FindMistake(row) ?? (ranges.Add($"{row!["AppVersionRange"]}") ? null : "AppVersionRange: It is there twice");
            return mistake != null && TryReport(VersionsKey, mistake);
        });
        if (rows.Count == 0)
        {
            ReportMissing(files.Find(file => file.Data.Count > 0), nameof(Data), $"{VersionsKey}: It has no version");
            string key = Data.Keys.FirstOrDefault(key => key.EndsWith("_QVConfig", StringComparison.Ordinal))?.Split('_')[0] ?? "1";
            Data.TryAdd($"{key}_QVConfig", """{ "isVersionLocked": false }""");
            rows.Add((JsonNode)new JsonObject { ["AppVersionRange"] = "0.0.0", ["ServerScriptVersion"] = "1", ["CatalogVersion"] = "Main", ["TitleDataVersionKey"] = key });
        }
        else if (wrong == 0) return;
        Data[VersionsKey] = rows.ToJsonString();
    }

    /// <param name="file">None when all that belongs there is missing.</param>
    static void ReportMissing(TitleContent? file, string field, string problem) =>
        Assets.Report(file == null ? new ContentException(Folder, $"No file there has any {field}") : Assets.Locate(file, $"{field}: {problem}"));

    string? FindMistake(JsonNode? version)
    {
        if (version is not JsonObject row) return "A version is written in {}";
        if (row.FirstOrDefault(field => field.Value?.GetValueKind() != JsonValueKind.String).Key is { } wrong) return $"{wrong} is written in quotes";
        string range = $"{row["AppVersionRange"]}", key = $"{row["TitleDataVersionKey"]}";
        return !IsRange(range) ? $"AppVersionRange: \"{range}\" is neither a version (1.2.0) nor a range of them (1.2.0-1.5.0)"
            : !Data.ContainsKey($"{key}_QVConfig") ? $"TitleDataVersionKey: There is no \"{key}_QVConfig\""
            : null;

        static bool IsRange(string text) => Array.ConvertAll(text.Split('-'), ReadVersion) is { Length: 1 or 2 } ends && ends[0] is { } from && from <= ends[^1];

        static Version? ReadVersion(string text) => Version.TryParse(text.Contains('.') ? text : text + ".0", out var version) && version.Revision < 0 ? version : null;
    }

    void CheckItem(string id)
    {
        if (Find(id) is not { } item) return;
        var parts = item.Bundle?.BundledItems ?? [];
        // A gift is one as long as it holds anything. What is paid for must be whole.
        if (item.ItemClass == ItemClasses.Gift && (item.Bundle?.BundledVirtualCurrencies is { Count: > 0 } || parts.Exists(part => !leftOut.ContainsKey(part)))) parts.RemoveAll(leftOut.ContainsKey);
        Exception? slip = parts.Find(leftOut.ContainsKey) is { } missing ? leftOut[missing] : FindMistake(item) is { } mistake ? new FormatException(mistake) : null;
        if (slip != null) Catalogue.Remove(item);
        else if (item.ItemClass == ItemClasses.BoosterPack && $"{Custom(Find(parts[0])!, BoosterType)}{parts.Count}" is var name && name != id)
        {
            slip = new FormatException($"The game asks for {parts.Count} {parts[0]} as \"{name}\"");
            if (Find(name) == null) item.ItemId = name;
            else Catalogue.Remove(item);
        }
        if (slip != null) throw slip;
    }

    string? FindMistake(CatalogItem item)
    {
        var (parts, prices) = (item.Bundle?.BundledItems ?? [], item.VirtualCurrencyPrices ?? []);
        if (parts.Find(part => Find(part) is not { Bundle: null }) is { } wrong) return $"Contents: {wrong} is unknown, or a bundle itself";
        bool isEmpty = parts.Count == 0 && item.Bundle?.BundledVirtualCurrencies is not { Count: > 0 };
        switch (item.ItemClass)
        {
            case ItemClasses.Product when !prices.ContainsKey(RealMoney): return "Cents: The store sells nothing without a price";
            case ItemClasses.BoosterPack when !prices.ContainsKey(Inventory.Coins): return "Coins: Boosters are sold for a price";
            case ItemClasses.BoosterPack when parts.Count == 0:
            case ItemClasses.Gift when isEmpty:
            // One that an event sells is marked, and the event hands out what it holds.
            case ItemClasses.Product when isEmpty && item.Tags is not { Count: > 0 }: return "Contents: There is nothing in it";
            case ItemClasses.TimedLives or ItemClasses.TimedPowerup when item.Consumable?.UsagePeriod == null: return "Minutes: It lasts for no time";
            case ItemClasses.TimedLives or ItemClasses.TimedPowerup when item.Consumable.UsagePeriodGroup is var group && (group == null || !item.ItemId.StartsWith(group + "_", StringComparison.Ordinal)):
                return $"Group: \"{group}\" doesn't begin its Id";
            default: return null;
        }
    }

    /// <summary>Tells what the game can't use in an entry of <see cref="Data"/>, with its place; false when no author wrote it.</summary>
    public bool TryReport(string key, string problem)
    {
        if (!files.TryGetValue(key, out var file)) return false;
        Assets.Report(file, $"{nameof(Data)}: {key}: {problem}");
        return true;
    }

    public bool IsCurrency(string code) => StartingBalances.ContainsKey(code);

    public CatalogItem? Find(string itemId) => Catalogue.Find(item => item.ItemId == itemId);

    /// <summary>An item that can be given. A hidden one can't: the game would not know what it has got.</summary>
    public CatalogItem Item(string itemId) => Find(itemId) is { } item && !string.Equals(Custom(item, "hidden"), "true", StringComparison.OrdinalIgnoreCase)
        ? item
        : throw new Refusal(PlayFabErrorCode.ItemNotFound, $"The catalogue has no item {itemId}");

    /// <summary>By its item id, or by its type ("Hammer").</summary>
    public CatalogItem Booster(string name) =>
        Catalogue.Find(item => item.ItemClass == ItemClasses.Booster && (item.ItemId == name || Custom(item, BoosterType) == name))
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

    /// <summary>What isn't well-formed comes as it was probably meant.</summary>
    static string CheckJson(TitleContent file, string place, string text, JsonValueKind kind)
    {
        string problem = kind == JsonValueKind.Array ? "It is no list in []" : "It is no object in {}";
        try
        {
            using var read = JsonDocument.Parse(text, new() { AllowDuplicateProperties = false });
            if (read.RootElement.ValueKind == kind) return text;
        }
        catch (JsonException error) { problem = error.Message; }
        Assets.Report(file, $"{place}: {problem}");
        return ForgivingJson.Read(text, kind).ToJsonString();
    }

    /// <returns>Why it can't be taken.</returns>
    static ContentException? Take(TitleContent file, string field, string row, Action add)
    {
        try { add(); }
        catch (Exception error) when (error is ContentException or FormatException or JsonException or InvalidOperationException or OverflowException)
        {
            var slip = error as ContentException ?? Assets.Locate(file, $"{field}: {row}: {error.Message}");
            Assets.Report(slip);
            return slip;
        }
        return null;
    }
}

using System.Globalization;
using System.Security.Cryptography;
using System.Text;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>What the backend holds for all players: title data, catalogue, currencies and rivals.</summary>
public sealed class Title
{
    public const string RealMoney = "RM", HashKey = "CatalogHash";

    /// <summary>JSON text by key.</summary>
    public Dictionary<string, string> Data { get; } = [];

    /// <summary>There is one catalogue, which is served under whatever version is asked for.</summary>
    public List<CatalogItem> Catalogue { get; } = [];

    public Dictionary<string, int> StartingBalances { get; } = [];

    public EndlessRivals Rivals { get; set; } = new();

    /// <summary>Changes whenever data changes that clients keep in a cache.</summary>
    public int Hash
    {
        get
        {
            var all = new JsonArray([.. Data.Select(entry => (JsonNode)$"{entry.Key}={entry.Value}"), .. Catalogue.Select(PlayFabJson.Write)]);
            return BitConverter.ToInt32(SHA256.HashData(Encoding.UTF8.GetBytes(all.ToJsonString())));
        }
    }

    /// <summary>True when there is a configuration, and that of every version says so. Then all players are developers.</summary>
    public bool IsInDevelopment =>
        Data.Where(entry => entry.Key.EndsWith("_QVConfig", StringComparison.Ordinal)).Select(entry => Fields.Parse(entry.Value, entry.Key).Flag("development"))
            .DefaultIfEmpty().All(development => development);

    /// <summary>Joins the authored files. Main thread only.</summary>
    public static Title Load()
    {
        var title = new Title();
        var sets = new Dictionary<string, List<CatalogueLine>>();
        // This doesn't use LoadAll, which would leave out a file that can't be read.
        TitleContent[] files = [.. Assets.Keys<TitleContent>("backend/title").Select(Assets.Load<TitleContent>)];
        foreach (var file in files)
        {
            Join(file, file.Data, title.Data);
            Join(file, file.StartingBalances, title.StartingBalances);
            Join(file, file.Sets, sets);
            title.Rivals = file.Rivals ?? title.Rivals;
        }
        foreach (var file in files)
            foreach (var entry in file.Catalogue)
            {
                if (title.Find(entry.Id) != null) throw Assets.Locate(file, $"Catalogue: {entry.Id}: There is another one");
                title.Catalogue.Add(entry.ToItem(sets, title.IsCurrency));
            }
        foreach (var file in files)
            foreach (var entry in file.Catalogue)
                if (title.Find(entry.Id)!.Bundle?.BundledItems?.Find(id => title.Find(id) is not { Bundle: null }) is { } wrong)
                    throw Assets.Locate(file, $"Catalogue: {entry.Id}: Contents: {wrong} is unknown, or a bundle itself");
        return title;
    }

    public bool IsCurrency(string code) => StartingBalances.ContainsKey(code);

    public CatalogItem? Find(string itemId) => Catalogue.Find(item => item.ItemId == itemId);

    /// <summary>The item, if it can be given to a player. Throws for a hidden one, because the game would not know it.</summary>
    public CatalogItem Item(string itemId) => Find(itemId) is { } item && !string.Equals(Custom(item, "hidden"), "true", StringComparison.OrdinalIgnoreCase)
        ? item
        : throw new Refusal(PlayFabErrorCode.ItemNotFound, $"The catalogue has no item {itemId}");

    /// <summary>Finds a booster by its item id, or by its type ("Hammer").</summary>
    public CatalogItem Booster(string name) =>
        Catalogue.Find(item => item.ItemClass == "booster" && (item.ItemId == name || Custom(item, "BoosterType") == name))
        ?? throw new Refusal(PlayFabErrorCode.ItemNotFound, $"The catalogue has no booster {name}");

    /// <summary>The title data under these keys, or all of it.</summary>
    internal Dictionary<string, string> Published(List<string> keys) =>
        Data.Append(new(HashKey, Hash.ToString(CultureInfo.InvariantCulture))).Where(entry => keys.Count == 0 || keys.Contains(entry.Key)).ToDictionary();

    static string? Custom(CatalogItem item, string key) =>
        string.IsNullOrWhiteSpace(item.CustomData) ? null : JsonNode.Parse(item.CustomData)?[key]?.ToString();

    static void Join<T>(TitleContent file, Dictionary<string, T> part, Dictionary<string, T> whole)
    {
        foreach (var (key, value) in part)
            if (!whole.TryAdd(key, value)) throw Assets.Locate(file, $"{key}: Another file has it, too");
    }
}

using System.Text.RegularExpressions;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>The names in the catalogue. One that is misspelt is taken as it was probably meant; what can't be guessed is told once, and not again for all that goes with it.</summary>
public sealed partial class Title
{
    /// <summary>The documents that the game reads; most have a version's number and a "_" in front.</summary>
    static readonly string[] documents = [VersionsKey, "FeatureLocks", "CachedLeaderboards", "QVConfig", "ServerSettings", "LevelOverrides", "DeltaConfig", "DeltaConfigStaging"];

    /// <summary>Why an authored item can't be had.</summary>
    readonly Dictionary<string, ContentException> leftOut = [];

    /// <summary>None for an item that is there, or of which nothing was ever written.</summary>
    public ContentException? WhyLeftOut(string itemId) => Find(itemId) == null ? leftOut.GetValueOrDefault(itemId) : null;

    static void FindDocuments(TitleContent file)
    {
        foreach (string key in file.Data.Keys.ToList())
        {
            string version = key[..(key.IndexOf('_') + 1)], name = key[version.Length..];
            if (documents.Contains(name) || Spelling.FindMeant(name, documents) is not { } meant || !file.Data.TryAdd(version + meant, file.Data[key])) continue;
            Assets.Report(file, $"{nameof(Data)}: {key}: There is no \"{key}\", but \"{version}{meant}\"");
            file.Data.Remove(key);
        }
    }

    /// <summary>What code asks for by name is there: another item that is almost called so was meant, or else it is a plain one, without a price.</summary>
    static void FindNeeded(List<(TitleContent File, CatalogueEntry Entry)> entries)
    {
        // There are as many prizes as an author wants.
        string[] known = [.. ItemIds.Needed.Keys, .. Enumerable.Range(0, 10).Select(place => $"{ItemIds.EndlessModeBundlePrefix}{place}")];
        var missing = new List<(TitleContent File, CatalogueEntry Entry)>();
        foreach (string id in known.Except(entries.Select(line => line.Entry.Id)).ToList())
        {
            // Only content knows products by their names.
            var others = entries.Where(line => line.Entry.Class != ItemClasses.Product && !known.Contains(line.Entry.Id)).ToLookup(line => line.Entry.Id);
            if (Spelling.FindMeant(id, others.Select(other => other.Key)) is { } wrong)
            {
                var (file, entry) = others[wrong].First();
                Assets.Report(file, $"{nameof(Catalogue)}: {wrong}: There is no \"{wrong}\", but \"{id}\"");
                entry.Id = id;
            }
            else if (ItemIds.Needed.TryGetValue(id, out string? kind))
            {
                var likeIt = entries.OrderByDescending(line => line.Entry.Id.Split('_')[0] == id.Split('_')[0]).First();
                missing.Add((likeIt.File, new() { Id = id, Class = kind, Contents = kind == ItemClasses.Gift ? "3 powerup_bomb, 3 powerup_discoball, 3 powerup_rocket" : null }));
            }
        }
        foreach (var lines in missing.GroupBy(line => line.File)) Assets.Report(lines.Key, $"{nameof(Catalogue)}: There is no {string.Join(", ", lines.Select(line => $"\"{line.Entry.Id}\""))}");
        entries.AddRange(missing);
    }

    /// <summary>Puts right what sets and bundles hold.</summary>
    void FindContents(List<TitleContent> files, Dictionary<string, string> sets, List<(TitleContent File, CatalogueEntry Entry)> entries)
    {
        var names = entries.Where(line => line.Entry.Contents == null).Select(line => line.Entry.Id).Concat(sets.Keys).Concat(StartingBalances.Keys).ToHashSet();
        var unused = sets.Keys.Except(sets.Values.Concat(entries.Select(line => line.Entry.Contents ?? "")).SelectMany(text => text.Split([',', ' ']))).ToList();
        var meant = new Dictionary<string, string>();
        foreach (var file in files)
            foreach (string name in file.Sets.Keys) sets[name] = Read(file, $"{nameof(file.Sets)}: {name}", sets[name]);
        foreach (var (file, entry) in entries)
            if (entry.Contents != null) entry.Contents = Read(file, $"{nameof(Catalogue)}: {entry.Id}: {nameof(entry.Contents)}", entry.Contents);

        string Read(TitleContent file, string place, string contents)
        {
            // Each line ends with a name, so a comma more or less leaves no doubt.
            var lines = LineOfContents().Matches(contents).Select(line => line.Value.Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries)).ToList();
            string separated = string.Join(", ", lines.Select(words => string.Join(' ', words)));
            if (WithoutSpaces(separated) != WithoutSpaces(contents)) Assets.Report(file, $"{place}: There must be one comma between two: \"{separated}\"");
            return string.Join(", ", lines.Select(words => string.Join(' ', [.. words[..^1], Known(file, place, words[^1])])));
        }

        string Known(TitleContent file, string place, string id)
        {
            if (names.Contains(id) || leftOut.ContainsKey(id)) return id;
            if (meant.TryGetValue(id, out string? found)) return found;
            // A name of one letter is like any other, but a set that nobody asks for is there for somebody.
            found = Spelling.FindMeant(id, names) ?? unused.Find(set => set.Length == id.Length && id.Length < 3);
            var slip = Assets.Locate(file, $"{place}: " + (found == null ? $"{id} is unknown, or a bundle itself" : $"There is no \"{id}\", but \"{found}\""));
            Assets.Report(slip);
            if (found == null) leftOut.Add(id, slip);
            else meant.Add(id, found);
            return found ?? id;
        }

        static string WithoutSpaces(string text) => string.Concat(text.Where(letter => !char.IsWhiteSpace(letter)));
    }

    [GeneratedRegex(@"(\d\S*\s+)*[^\s,;]+")]
    private static partial Regex LineOfContents();

    /// <summary>A booster that levels ask for has the type that they know.</summary>
    static void CheckType(CatalogItem item, Action<string> tell)
    {
        if (ItemIds.OfBoosterType.FirstOrDefault(known => known.Value == item.ItemId).Key is not { } type || Custom(item, BoosterType) is var written && written == type) return;
        if (written != null) tell($"The {BoosterType} is \"{type}\", not \"{written}\"");
        var data = string.IsNullOrWhiteSpace(item.CustomData) ? new JsonObject() : JsonNode.Parse(item.CustomData)!;
        data[BoosterType] = type;
        item.CustomData = data.ToJsonString();
    }

    void TakeItem(TitleContent file, string id, Action add)
    {
        if (Take(file, nameof(Catalogue), id, add) is { } slip && Find(id) == null) leftOut.TryAdd(id, slip);
    }
}

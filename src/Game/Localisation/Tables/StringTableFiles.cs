using System.Text;
using System.Text.RegularExpressions;

namespace Lumavale.Localisation;

/// <summary>
/// The string tables of the content folders: all authored texts joined into one table, and ready tables (*.tsv) by their path.
/// Authors write their texts into files called "texts.txt", or into any *.txt below a folder "texts", wherever those lie:
/// <code>
/// Continue
///   en  Continue
///   de  Weiter
/// </code>
/// The first line of a text is its name; "#" and a number behind it is a second hash that finds it, for documents that know it by that.
/// "//" begins a note. "\n" in a text is a line break, "[0]" the place of its first substitution. A language that no player can choose
/// may be left out, and is English then. The files are joined in the order of their paths.
/// </summary>
[NotPatchable]
sealed partial class StringTableFiles : IAssetSource
{
    public const string JoinedTable = "Loc_Strings";

    readonly SortedDictionary<string, string> texts = new(StringComparer.Ordinal);
    readonly SortedDictionary<string, string> tables = new(StringComparer.Ordinal);

    /// <summary>Another core joins the texts for the first load; the next one sees what an author has changed since.</summary>
    Task<(string Table, Dictionary<LocID, string> Places)>? joined;

    static Dictionary<LocID, string> places = [];

    [BeforeFirstScene]
    static void Reset() => Assets.AddSource<StringTable>(new StringTableFiles());

    /// <summary>The file and line of an authored text.</summary>
    public static string? PlaceOf(LocID id) => places.GetValueOrDefault(id);

    public IEnumerable<string> Keys => texts.Count > 0 ? tables.Keys.Prepend(JoinedTable) : tables.Keys;

    public void Mount(string folder)
    {
        Collect(folder, ".tsv", tables, _ => true);
        int before = texts.Count;
        Collect(folder, ".txt", texts, key => key.Split('/').Contains("texts"));
        foreach (string file in Assets.FilesIn(folder, "xt").Where(file => AlmostTexts().IsMatch(file) && !texts.ContainsValue(file)))
            if (texts.TryAdd(KeyOf(folder, Path.Combine(Path.GetDirectoryName(file)!, "texts.txt")), file)) EngineLog.Error($"{file}: It must be called texts.txt");
        if (texts.Count == before) return;
        string[] files = [.. texts.Values];
        joined = Task.Run(() => Join(files));
    }

    public bool Has(string key) => key == JoinedTable && texts.Count > 0 || tables.ContainsKey(key);

    public EngineObject Load(string key) => new StringTable(Path.GetFileName(key), tables.TryGetValue(key, out var file) ? File.ReadAllText(file) : TakeJoined());

    static void Collect(string folder, string ending, SortedDictionary<string, string> files, Func<string, bool> isWanted)
    {
        foreach (var file in Assets.FilesIn(folder, ending))
        {
            string key = KeyOf(folder, file);
            if (isWanted(key)) files.TryAdd(key, file);
        }
    }

    static string KeyOf(string folder, string file) => Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');

    /// <summary>Where it lies beside a right one, it is somebody's copy.</summary>
    [GeneratedRegex(@"[\\/]texts?\b[^\\/]*$", RegexOptions.IgnoreCase)]
    private static partial Regex AlmostTexts();

    // ---- Authored texts ----

    string TakeJoined()
    {
        var ready = joined ?? Task.FromResult(Join(texts.Values));
        joined = null;
        (string table, places) = ready.GetAwaiter().GetResult();
        return table;
    }

    static (string Table, Dictionary<LocID, string> Places) Join(IEnumerable<string> files)
    {
        var table = new StringBuilder("Id");
        foreach (var language in LocManager.AllLocLanguages) table.Append('\t').Append(language);
        var places = new Dictionary<LocID, string>();
        foreach (var text in files.SelectMany(AuthoredText.Read))
            foreach (string id in text.Ids)
            {
                // Of two, the later one is somebody's copy.
                if (!places.TryAdd(LocID.Read(id), text.Place)) EngineLog.Error($"{text.Place}: The text \"{id}\" stands in {places[LocID.Read(id)]} already");
                else table.Append('\n').Append(id).Append('\t').AppendJoin('\t', text.Cells);
            }
        return (table.ToString(), places);
    }
}

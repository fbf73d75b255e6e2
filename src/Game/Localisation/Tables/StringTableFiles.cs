using System.Text;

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
sealed class StringTableFiles : IAssetSource
{
    public const string JoinedTable = "Loc_Strings";

    readonly SortedDictionary<string, string> texts = new(StringComparer.Ordinal);
    readonly SortedDictionary<string, string> tables = new(StringComparer.Ordinal);

    /// <summary>Another core joins the texts for the first load; the next one sees what an author has changed since.</summary>
    Task<string>? joined;

    [BeforeFirstScene]
    static void Reset() => Assets.AddSource<StringTable>(new StringTableFiles());

    public IEnumerable<string> Keys => texts.Count > 0 ? tables.Keys.Prepend(JoinedTable) : tables.Keys;

    public void Mount(string folder)
    {
        Collect(folder, ".tsv", tables, _ => true);
        int before = texts.Count;
        Collect(folder, ".txt", texts, key => key.Split('/').Contains("texts"));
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
            string key = Path.ChangeExtension(Path.GetRelativePath(folder, file), null).Replace('\\', '/');
            if (isWanted(key)) files.TryAdd(key, file);
        }
    }

    // ---- Authored texts ----

    string TakeJoined()
    {
        var ready = joined ?? Task.FromResult(Join(texts.Values));
        joined = null;
        return ready.GetAwaiter().GetResult();
    }

    static string Join(IEnumerable<string> files)
    {
        var table = new StringBuilder("Id");
        foreach (var language in LocManager.AllLocLanguages) table.Append('\t').Append(language);
        var places = new Dictionary<LocID, string>();
        foreach (var file in files) AddRows(file, table, places);
        return table.ToString();
    }

    static void AddRows(string file, StringBuilder table, Dictionary<LocID, string> places)
    {
        string[] ids = [];
        var cells = new string[LocManager.AllLocLanguages.Count];
        int number = 0;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            string text = line.Trim();
            if (text == "" || text.StartsWith("//")) continue;
            string place = $"{file}({number})";
            if (char.IsWhiteSpace(line[0])) AddCell(text, cells, place);
            else
            {
                AddRow();
                ids = text.Split("//")[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
                if (ids is not ([[not '#', ..]] or [[not '#', ..], ['#', ..]])) EngineLog.Error($"{place}: A text begins with its name, and at most \"#\" and a hash behind it");
                foreach (string id in ids)
                    if (!places.TryAdd(LocID.Parse(id), place)) EngineLog.Error($"{place}: The text \"{id}\" stands in {places[LocID.Parse(id)]} already");
            }
        }
        AddRow();

        void AddRow()
        {
            foreach (var language in LocManager.AllLocLanguages.Except(LocLanguagesInfo.EnabledLanguages)) cells[(int)language] ??= cells[(int)LocLanguages.English];
            foreach (string id in ids) table.Append('\n').Append(id).Append('\t').AppendJoin('\t', cells);
            Array.Clear(cells);
        }
    }

    static void AddCell(string text, string[] cells, string place)
    {
        int end = text.IndexOf(' ');
        string code = end < 0 ? text : text[..end];
        if (LocLanguagesInfo.WithCode(code) is { } language) cells[(int)language] = end < 0 ? "" : text[end..].Trim().Replace('\t', ' ');
        else EngineLog.Error($"{place}: \"{code}\" is no language");
    }
}

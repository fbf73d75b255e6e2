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
        var (ids, start) = (Array.Empty<string>(), "");
        var cells = new string[LocManager.AllLocLanguages.Count];
        int number = 0;
        bool isDouble = false;
        foreach (var line in File.ReadLines(file))
        {
            number++;
            string text = line.Trim();
            if (text == "" || text.StartsWith("//")) continue;
            string place = $"{file}({number})";
            if (text.Contains('\uFFFD')) EngineLog.Error($"{place}: A letter can't be read: the file must be saved as UTF-8");
            if (char.IsWhiteSpace(line[0])) AddCell(text, place);
            else
            {
                AddRow();
                start = place;
                ids = text.Split("//")[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
                if (ids is not ([[not '#', ..]] or [[not '#', ..], ['#', ..]])) EngineLog.Error($"{place}: A text begins with its name, and at most \"#\" and a hash behind it");
                foreach (string id in ids)
                    if (!places.TryAdd(LocID.Read(id), place)) EngineLog.Error($"{place}: The text \"{id}\" stands in {places[LocID.Read(id)]} already");
            }
        }
        AddRow();

        void AddRow()
        {
            if (cells.Where(cell => cell != null).Select(SubstitutionsIn).Distinct().Count() > 1) EngineLog.Error($"{start}: {ids[0]}: Its languages don't have the same substitutions, such as [0]");
            foreach (var language in LocManager.AllLocLanguages.Except(LocLanguagesInfo.EnabledLanguages)) cells[(int)language] ??= cells[(int)LocLanguages.English];
            foreach (string id in ids) table.Append('\n').Append(id).Append('\t').AppendJoin('\t', cells);
            Array.Clear(cells);
            isDouble = false;
        }

        void AddCell(string text, string place)
        {
            int end = text.AsSpan().IndexOfAny(' ', '\t');
            string code = end < 0 ? text : text[..end];
            if (LocLanguagesInfo.WithCode(code) is not { } language) EngineLog.Error($"{place}: \"{code}\" is no language");
            else if (end < 0) EngineLog.Error($"{place}: There is no text behind \"{code}\"");
            else if (cells[(int)language] == null) cells[(int)language] = text[end..].Trim().Replace('\t', ' ');
            else if (!isDouble)
            {
                EngineLog.Error($"{place}: There is \"{code}\" already. Does the next text lack its name?");
                isDouble = true;
            }
        }
    }

    static string SubstitutionsIn(string text) => text.Contains('[') ? string.Concat(Enumerable.Range(0, 10).Where(number => text.Contains($"[{number}]"))) : "";
}

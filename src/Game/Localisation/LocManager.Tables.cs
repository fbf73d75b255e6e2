namespace Lumavale.Localisation;

/// <summary>The string tables, and the search for a text by its hash.</summary>
public sealed partial class LocManager
{
    const string LocStringsTableFullFileName = "Loc_Strings.csv";

    /// <summary>Number of tables that are built into the game.</summary>
    public const int LocTablesCount = 1;

    /// <summary>Names of the tables that are built into the game. The only one holds all authored texts, see <see cref="StringTableFiles"/>.</summary>
    public static readonly IReadOnlyList<string> LocDocs = ["Loc_Strings"];

    /// <summary>Index of each language's cell in a row. The table that was read last sets it for all tables.</summary>
    static readonly int[] locLanguageCellIndexIds = new int[Enum.GetValues<LocLanguages>().Length];

    static LocIDsToRowIDsInterpreter locIDsToRowIDsInterpreter = new();
    static LanguageStrings[][]? allLanguageStrings;

    public enum LocStatus
    {
        Success,
        BadLocHashId,
        BadLocTableLine,
        NoTextFoundForLanguage,
    }

    /// <summary>One row of a table, without the id.</summary>
    public readonly record struct LanguageStrings(string[] strings)
    {
        /// <summary>The text in this language; null when the row is too short.</summary>
        public string? Get(LocLanguages language) => strings.ElementAtOrDefault(locLanguageCellIndexIds[(int)language]);
    }

    /// <summary>Name of the table that is searched first.</summary>
    public static string CSVPreference { get; set; } = LocDocs[0];

    /// <summary>The rows of all tables. If none was read yet, the built-in table is read now.</summary>
    public static LanguageStrings[][] AllLanguageStrings
    {
        get
        {
            if (allLanguageStrings == null) StaticInitialise();
            return allLanguageStrings!;
        }
    }

    /// <summary>Reads the tables, and refreshes all labels.</summary>
    public static void RuntimeInitialise(IReadOnlyList<StringTable> tables)
    {
        allLanguageStrings = new LanguageStrings[tables.Count][];
        for (int i = 0; i < tables.Count; i++)
        {
            locIDsToRowIDsInterpreter.ParseLocStringsFile(i, tables[i]);
            allLanguageStrings[i] = LoadLanguageStringsFromLocTable(tables[i]);
        }
        SetLanguage(CurrentLanguage);
    }

    /// <summary>Reads the built-in table. <see cref="LocIdsHelper"/> has the index of its ids.</summary>
    public static void StaticInitialise()
    {
        if (!Assets.Has<StringTable>(LocDocs[0]))
            throw new InvalidOperationException($"Could not open Loc Table file \"{LocDocs[0]}\". Please check that the content holds texts.");
        allLanguageStrings = [LoadLanguageStringsFromLocTable(Assets.Load<StringTable>(LocDocs[0]))];
        SetLanguage(CurrentLanguage);
    }

    /// <summary>Reads the rows of a table, with the header as the first one, and finds the column of each language.</summary>
    public static LanguageStrings[] LoadLanguageStringsFromLocTable(StringTable table)
    {
        var rows = new List<LanguageStrings>();
        bool checksColumns = true;
        foreach (var (number, line) in RowsOf(table))
        {
            string[] cells = line[(line.IndexOf('\t') + 1)..].Split('\t');
            for (int i = 0; i < cells.Length; i++) cells[i] = cells[i].Replace("\\n", "\n");
            if (checksColumns && cells.Length < locLanguageCellIndexIds.Length)
            {
                // When the header already has fewer languages, short rows are no mistake.
                if (number == 0) checksColumns = false;
                else
                    LocalisationOverrides.Debug.LogError($"Error parsing '{table.Name}.csv' line {number}: Incorrect number of columns "
                        + $"(has {cells.Length}, expected {locLanguageCellIndexIds.Length})\n{line}");
            }
            rows.Add(new LanguageStrings(cells));
        }
        if (rows.Count > 0) FindColumns(rows[0].strings);
        return [.. rows];
    }

    public static bool HasText(LocID id) => locIDsToRowIDsInterpreter.TryGetRowID(id.locId, out _, out _);

    /// <summary>Finds a text as the tables have it, with placeholders and marks. Without success, <paramref name="text"/> is a message.</summary>
    public static LocStatus PrivateTryGetTextViaLocHashID(LocID id, LocLanguages language, out string text)
    {
        if (allLanguageStrings == null) StaticInitialise();
        if (locIDsToRowIDsInterpreter.TryGetRowID(id, out int table, out int row)) return TryGetTextViaLocTableLine(table, row, language, out text);
        text = $"Bad Loc Hash ID. This Loc Hash ID doesn't seem to exist in the '{string.Join(", ", LocDocs)}' files anymore. Please double check. "
            + "You may be able to fix this issue by reimporting the Default Localisation Table File from Google.";
        return LocStatus.BadLocHashId;
    }

    /// <summary>Finds the text in a row. Without success, <paramref name="text"/> is a message that says why.</summary>
    public static LocStatus TryGetTextViaLocTableLine(int table, int row, LocLanguages language, out string text)
    {
        text = "";
        if (row == 0) return LocStatus.Success; // the empty text
        if (!IsValidLocTableLineNo(table, row))
        {
            text = $"Bad Row ID. Searched for Row {row}, but could not find it in the {LocDocs.ElementAtOrDefault(table)}.csv file. "
                + "Please double check you haven't removed it. You can likely fix this issue by reimporting the Localisation Table File from Google.";
            return LocStatus.BadLocTableLine;
        }
        text = AllLanguageStrings[table][row].Get(language) ?? "";
        if (text != "") return LocStatus.Success;
        text = $"Row {row} does not contain any text for Language [{language}] in the {LocStringsTableFullFileName} file. Please insert some data. "
            + "You might be able to fix this issue by reimporting the Localisation Table File from Google.";
        return LocStatus.NoTextFoundForLanguage;
    }

    public static bool IsValidLocTableLineNo(int table, int row)
    {
        if (row <= 0 || table < 0) return false;
        return table < AllLanguageStrings.Length && row < AllLanguageStrings[table].Length;
    }

    /// <summary>The rows of a table, with their line numbers, which begin at 0. Blank lines are no rows, except one that is a single space.</summary>
    internal static IEnumerable<(int Number, string Line)> RowsOf(StringTable table) =>
        table.Text.Replace("\r\n", "\n").Split('\n').Index().Where(static l => l.Item == " " || !string.IsNullOrWhiteSpace(l.Item));

    static void FindColumns(string[] header)
    {
        foreach (var language in AllLocLanguages)
        {
            // English stands first, whatever its title is.
            int column = language == LocLanguages.English
                ? 0
                : Array.FindIndex(header, title => title.Equals(language.ToString(), StringComparison.OrdinalIgnoreCase));
            if (column < 0)
                LocalisationOverrides.Debug.LogError($"Could not find \"{language}\" in the Localisation Strings file. Did you rename this language? "
                    + "Please ensure both it and the entry in LocLanguages match up. Defaulting to English text for this language.");
            locLanguageCellIndexIds[(int)language] = Math.Max(column, 0);
        }
    }
}

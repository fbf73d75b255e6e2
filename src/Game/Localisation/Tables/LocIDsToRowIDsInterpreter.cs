namespace Lumavale.Localisation;

/// <summary>Finds the row of a text by its hash, in each of the loaded tables.</summary>
public sealed class LocIDsToRowIDsInterpreter
{
    readonly Dictionary<int, Dictionary<int, int>> hashValueToRowIdsPerLocStringsCSV = [];

    /// <summary>Builds the index of one table. When two rows have the same id, the later one counts.</summary>
    public void ParseLocStringsFile(int tableIndex, StringTable table)
    {
        if (hashValueToRowIdsPerLocStringsCSV.TryGetValue(tableIndex, out var rows)) rows.Clear();
        else
        {
            rows = [];
            hashValueToRowIdsPerLocStringsCSV[tableIndex] = rows;
        }
        Fill(rows, table);
    }

    public Dictionary<int, int> GetLocIDsToRowIDsForCSVFile(int tableIndex) => hashValueToRowIdsPerLocStringsCSV.GetValueOrDefault(tableIndex) ?? [];

    public bool TryGetRowID(int tableIndex, int hash, out int row)
    {
        row = 0;
        return hashValueToRowIdsPerLocStringsCSV.TryGetValue(tableIndex, out var rows) && rows.TryGetValue(hash, out row);
    }

    /// <summary>Searches the preferred table, then all other loaded tables, and then the built-in one.</summary>
    public bool TryGetRowID(int hash, out int tableIndex, out int row)
    {
        if (LocIdsHelper.CSVNameToRowsDictionaryIndex.TryGetValue(LocManager.CSVPreference, out tableIndex) && TryGetRowID(tableIndex, hash, out row))
            return true;
        foreach (int loaded in hashValueToRowIdsPerLocStringsCSV.Keys)
        {
            tableIndex = loaded;
            if (TryGetRowID(loaded, hash, out row)) return true;
        }
        for (tableIndex = 0; tableIndex < LocManager.LocTablesCount; tableIndex++)
        {
            // A loaded table has replaced the built-in one with this number, whose rows are numbered differently.
            // Only the built-in one has hash 0, the empty text.
            if (hash != 0 && hashValueToRowIdsPerLocStringsCSV.ContainsKey(tableIndex)) continue;
            if (LocIdsHelper.HashToRowsDictionaryReferences[tableIndex].TryGetValue(hash, out row)) return true;
        }
        tableIndex = 0;
        row = 0;
        return false;
    }

    internal static void Fill(Dictionary<int, int> rows, StringTable table)
    {
        int row = 0;
        foreach (var (_, line) in LocManager.RowsOf(table))
        {
            int tab = line.IndexOf('\t');
            string id = tab < 0 ? line : line[..tab];
            if (row > 0 && id != "") rows[LocID.Parse(id)] = row;
            row++;
        }
    }
}

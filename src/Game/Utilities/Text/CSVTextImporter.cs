using System.Globalization;

namespace Lumavale.Utilities;

/// <summary>
/// Reads a table whose first line names the columns; cells are separated by commas or tabs, without any quoting, and empty lines don't count.
/// Rows are numbered from 1. The first cell that can't be read ends the import with its error.
/// </summary>
public sealed class CSVTextImporter<T>
{
    readonly Dictionary<string, HeaderImport> headerConfigurations = [];
    Func<int, T?>? dataFetcher;

    delegate void HeaderImport(ref T data, int row, string cell);

    /// <summary>Writes a value into a record.</summary>
    public delegate void HeaderImportDelegate<TValue>(ref T data, int row, TValue value);

    /// <summary>Sets how the record of a row is made; null leaves the row out. Without this, records begin with default values.</summary>
    public CSVTextImporter<T> SetDataFetcher(Func<int, T?>? fetcher)
    {
        dataFetcher = fetcher;
        return this;
    }

    /// <summary>Sets what to do with the cells of a column. Columns without this are ignored.</summary>
    public CSVTextImporter<T> AddHeaderConfiguration<TValue>(string header, HeaderImportDelegate<TValue> dataHandler)
    {
        headerConfigurations.Add(header, (ref T data, int row, string cell) =>
            dataHandler(ref data, row, cell is TValue text ? text : (TValue)Convert.ChangeType(cell, typeof(TValue), CultureInfo.InvariantCulture)));
        return this;
    }

    public List<T> Import(string csv)
    {
        string[][] rows = [.. csv.Split(['\r', '\n'], StringSplitOptions.RemoveEmptyEntries).Select(line => line.Split(',', '\t'))];
        var records = new List<T>();
        if (rows.Length > 0) EngineLog.Info("Importing headers: " + string.Join(", ", rows[0]));
        for (int row = 1; row < rows.Length; row++)
        {
            var record = dataFetcher == null ? Activator.CreateInstance<T>() : dataFetcher(row);
            if (record == null) continue;
            EngineLog.Info($"Importing row {row}: {string.Join(", ", rows[row])}");
            for (int i = 0; i < rows[row].Length; i++)
                if (headerConfigurations.TryGetValue(rows[0][i], out var import)) import(ref record, row, rows[row][i]);
            records.Add(record);
        }
        return records;
    }
}

using System.Collections.Concurrent;
using System.Globalization;
using System.Text.Json;

namespace Lumavale.Engine;

/// <summary>
/// Small values kept on this machine by key. Changes are in memory until <see cref="Save"/>, which also runs when the program
/// loses the focus and when it ends.
/// </summary>
[NotPatchable]
public static class Preferences
{
    static ConcurrentDictionary<string, string>? values;
    static volatile bool hasChanged;
    static Task copying = Task.CompletedTask;

    public static string FileName => DataFolder.File("preferences.json");

    /// <summary>A second file with the same values. The player's login, and what is still owed to them, survive the loss of either file.</summary>
    static string CopyName => DataFolder.File("preferences.copy.json");

    static ConcurrentDictionary<string, string> Values => values ??= new(Load());

    public static bool Has(string key) => Values.ContainsKey(key);

    public static string GetString(string key, string fallback = "") => Values.GetValueOrDefault(key, fallback);

    /// <summary>Returns the fallback also for a value that is no number.</summary>
    public static int GetInt(string key, int fallback = 0) => int.TryParse(GetString(key), CultureInfo.InvariantCulture, out int value) ? value : fallback;

    public static float GetFloat(string key, float fallback = 0) =>
        float.TryParse(GetString(key), CultureInfo.InvariantCulture, out float value) ? value : fallback;

    public static void Set(string key, string value)
    {
        if (Values.TryGetValue(key, out string? old) && old == value) return;
        Values[key] = value;
        hasChanged = true;
    }

    public static void Set(string key, int value) => Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, float value) => Set(key, value.ToString("R", CultureInfo.InvariantCulture));

    public static void Delete(string key) => hasChanged |= Values.TryRemove(key, out _);

    public static void DeleteAll()
    {
        hasChanged |= Values.Count > 0;
        Values.Clear();
    }

    /// <summary>
    /// Writes both files. Never fails: what can't be written stays in memory, and the next save tries again. The first file doesn't wait for the disk, which
    /// would take longer than a frame. The copy waits on another thread, so that one of the two is whole at any moment.
    /// </summary>
    public static void Save()
    {
        if (!hasChanged) return;
        hasChanged = false;
        byte[] json = JsonSerializer.SerializeToUtf8Bytes(new SortedDictionary<string, string>(Values, StringComparer.Ordinal));
        string copy = CopyName;
        if (Write(FileName, waitsForDisk: false)) copying = copying.ContinueWith(_ => Write(copy, waitsForDisk: true), TaskScheduler.Default);

        bool Write(string file, bool waitsForDisk)
        {
            bool isWritten = DataFolder.TryWrite(file, json, waitsForDisk);
            if (!isWritten) hasChanged = true;
            return isWritten;
        }
    }

    static Dictionary<string, string> Load()
    {
        var kept = Read(FileName);
        var copy = Read(CopyName) ?? [];
        if (!copy.ToHashSet().SetEquals(kept ?? [])) hasChanged = true; // the next save makes them equal again
        return kept ?? copy;
    }

    static Dictionary<string, string>? Read(string file) => DataFolder.Read(file, json => JsonSerializer.Deserialize<Dictionary<string, string>>(json));

    [BeforeFirstScene]
    static void Reset()
    {
        copying.Wait();
        values = null;
        hasChanged = false;
        App.Quitting += () =>
        {
            Save();
            copying.Wait();
        };
        App.FocusChanged += focus =>
        {
            if (!focus) Save();
        };
    }
}

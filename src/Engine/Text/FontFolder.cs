/*
 * Groups the .ttf and .otf files below one folder by the start of their names when it is
 * constructed, and makes a Font from a family's files on request. A folder that is null or missing
 * leaves no families, and then each key gives the machine's plain font.
 */
namespace Lumavale.Engine;

/// <summary>The font files of one folder, grouped into families. Without any, every font is one of the machine.</summary>
sealed class FontFolder : IAssetSource
{
    readonly SortedDictionary<string, List<string>> families = new(StringComparer.Ordinal);

    public FontFolder(string? folder)
    {
        if (!Directory.Exists(folder)) return;
        // The sorting makes the order of a family's files independent of the file system.
        foreach (var file in Directory.EnumerateFiles(folder, "*.?tf", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string family = Path.GetFileNameWithoutExtension(file).Split('_', '-')[0].ToLowerInvariant();
            if (!families.TryGetValue(family, out var files)) families[family] = files = [];
            files.Add(file);
        }
    }

    public static FontFolder Current { get; set; } = new(null);

    /// <summary>
    /// Made at the first reading and then kept.
    /// </summary>
    public Font Default => field ??= families.Count > 0 ? (Font)Load(families.Keys.First()) : new Font([MachineFonts.Plain]);

    public IEnumerable<string> Keys => families.Keys;

    public bool Has(string key) => families.Count == 0 || families.ContainsKey(key);

    public EngineObject Load(string key) =>
        families.TryGetValue(key, out var files) ? new Font(files.Select(f => FontFace.Open(f)).OfType<FontFace>()) { Name = key } : Default;
}

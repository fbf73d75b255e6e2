/*
 * Sorts the .ttf files of each mounted folder into families by the start of their names, and makes
 * a Font of a family when its key is loaded. Mount has to come before the keys are of use; until a
 * family exists, each key leads to the machine's plain font.
 */
namespace Lumavale.Engine;

/// <summary>The font files below the content folders, grouped into families. Without any, all fonts come from the machine.</summary>
sealed class FontFiles : IAssetSource
{
    readonly SortedDictionary<string, List<string>> families = new(StringComparer.Ordinal);
    Font? standard;

    public static FontFiles Current { get; private set; } = new();

    [BeforeFirstScene]
    static void Reset()
    {
        Current = new FontFiles();
        Assets.AddSource<Font>(Current);
    }

    public Font Default
    {
        get
        {
            if (!standard.Exists()) standard = families.Count > 0 ? Assets.Load<Font>(families.Keys.First()) : new Font([MachineFonts.Plain]);
            return standard;
        }
    }

    public IEnumerable<string> Keys => families.Keys;

    public void Mount(string folder)
    {
        foreach (string file in Assets.FilesIn(folder, ".ttf").Order(StringComparer.Ordinal))
        {
            // Only the part before the first mark counts: "Open-Sans_700.ttf" falls into "open".
            string family = Path.GetFileNameWithoutExtension(file).Split('_', '-')[0].ToLowerInvariant();
            if (!families.TryGetValue(family, out var files)) families[family] = files = [];
            files.Add(file);
        }
        // A new folder can bring a family that sorts first, so the default is chosen again when
        // next read.
        standard = null;
    }

    public bool Has(string key) => families.Count == 0 || families.ContainsKey(key);

    public EngineObject Load(string key)
    {
        if (!families.TryGetValue(key, out var files)) return Default;
        FontFace[] faces = [.. files.Select(f => FontFace.Open(f)).OfType<FontFace>()];
        if (faces.Length > 0) return new Font(faces);
        EngineLog.Error($"{files[0]} is no font that can be read");
        return new Font([MachineFonts.Plain]);
    }
}

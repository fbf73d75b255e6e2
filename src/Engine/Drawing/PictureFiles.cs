namespace Lumavale.Engine;

/// <summary>The pictures that the content build lists in the mounted folders.</summary>
sealed class PictureFiles : IAssetSource
{
    readonly SortedDictionary<string, (PictureInfo Info, string File)> pictures = new(StringComparer.Ordinal);

    [BeforeFirstScene]
    static void Reset() => Assets.AddSource<Picture>(new PictureFiles());

    public void Mount(string folder)
    {
        foreach (var (info, _) in PictureIndex.Read(Path.Combine(folder, PictureIndex.FileName)))
            pictures.TryAdd(info.Key, (info, Path.Combine(folder, info.File)));
    }

    public IEnumerable<string> Keys => pictures.Keys;

    public bool Has(string key) => pictures.ContainsKey(key);

    public EngineObject Load(string key)
    {
        var (info, file) = pictures[key];
        return new Picture(info, () => ImageFile.Read(file)) { Name = key, Key = key };
    }
}

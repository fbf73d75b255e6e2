namespace Lumavale.Localisation;

/// <summary>An asset that only some languages need. It is loaded and released explicitly, for all references to the same key at once.</summary>
public abstract class LocResource
{
    /// <summary>Key of the asset; empty for none.</summary>
    [Authored("Key")]
    public string ResourceKey { get; set; } = "";

    public abstract Task LoadAsset();

    public abstract void FreeAsset();
}

/// <inheritdoc/>
public abstract class LocResource<T> : LocResource where T : Asset
{
    static readonly Dictionary<string, T> SharedKeyToAssetsDict = [];

    /// <summary>Null until the asset is loaded.</summary>
    public T? RuntimeAsset => SharedKeyToAssetsDict.GetValueOrDefault(ResourceKey) is { IsDestroyed: false } asset ? asset : null;

    public override async Task LoadAsset()
    {
        if (RuntimeAsset == null) SharedKeyToAssetsDict[ResourceKey] = await Assets.LoadAsync<T>(ResourceKey);
    }

    public override void FreeAsset()
    {
        if (SharedKeyToAssetsDict.Remove(ResourceKey, out var asset)) Assets.Release(asset);
    }
}

public sealed class FontResourceRef : LocResource<Font>;

/// <summary>Names the style in which letters are drawn.</summary>
public sealed class MaterialResourceRef : LocResource<TextStyle>;

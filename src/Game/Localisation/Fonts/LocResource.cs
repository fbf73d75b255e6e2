namespace Lumavale.Localisation;

/// <summary>An asset that only some languages need: it is loaded and let go by hand, once for all references to it.</summary>
public abstract class LocResource
{
    /// <summary>Empty: no asset is named.</summary>
    [Authored("Key")]
    public string ResourceKey { get; set; } = "";

    public abstract Task LoadAsset();

    public abstract void FreeAsset();
}

/// <inheritdoc/>
public abstract class LocResource<T> : LocResource where T : Asset
{
    static readonly Dictionary<string, T> SharedKeyToAssetsDict = [];

    /// <summary>None until it is loaded.</summary>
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

/// <summary>How letters are drawn: with an outline, underlined.</summary>
public sealed class MaterialResourceRef : LocResource<TextStyle>;

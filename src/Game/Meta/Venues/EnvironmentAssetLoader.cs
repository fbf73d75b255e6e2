namespace Lumavale.Meta;

/// <summary>Shows a large picture that is fetched and loaded only when it is wanted, and a small one (or none) until then and afterwards.</summary>
public sealed class EnvironmentAssetLoader : Component
{
    Picture? largePicture;
    int releases;

    /// <summary>The key of the large picture. Nothing else may use it, as <see cref="ReleaseAsset"/> unloads it.</summary>
    public string asset { get; set; } = "";
    public Picture? lowResSprite { get; set; }

    public Sprite? image { get; set; }
    public SpriteMask? mask { get; set; }
    public UIImage? image2 { get; set; }

    public bool showOnEnable { get; set; }
    public bool hideOnDisable { get; set; }

    public bool AssetIsDraggedIn => asset != "";

    public void SetSprite(Picture? spr)
    {
        image?.Picture = spr;
        mask?.Picture = spr;
        image2?.Picture = spr;
    }

    /// <summary>True when the large picture is shown; a failure is logged.</summary>
    public async Task<bool> LoadAsset()
    {
        if (largePicture.Exists()) return true;
        string key = asset;
        int releasesBefore = releases;
        try
        {
            if (!Assets.Has<Picture>(key)) await RemoteCatalog.Download(key[..key.LastIndexOf('/')]);
            if (releasesBefore != releases) return false;
            largePicture = Assets.Load<Picture>(key);
        }
        catch (Exception error) { EngineLog.Exception(error, $"Loading {key}"); }
        // A download can also fail after the release.
        if (releasesBefore == releases) SetSprite(largePicture ?? lowResSprite);
        return largePicture != null;
    }

    /// <summary>Unloads the large picture. If it is still being loaded, it won't be shown.</summary>
    public void ReleaseAsset()
    {
        releases++;
        if (largePicture.Exists()) Assets.Release(largePicture);
        largePicture = null;
        SetSprite(lowResSprite);
    }

    protected override void OnEnable()
    {
        if (showOnEnable) Show().Forget(Name);

        async Task Show()
        {
            image2?.Tint = default;
            await LoadAsset();
            image2?.Tint = Color.White;
        }
    }

    protected override void OnDisable()
    {
        if (hideOnDisable) ReleaseAsset();
    }

    protected override void OnDestroy() => ReleaseAsset();
}

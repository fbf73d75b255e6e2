using Lumavale.Match3;

namespace Lumavale.LevelFlow;

/// <summary>
/// Finds match-3 assets by their keys. It learns from the assets themselves which factory makes which colour and which assets are boosters, so a new kind needs
/// no entry anywhere.
/// </summary>
public sealed class Match3CatalogAssetLoader : Match3AssetLoader
{
    readonly Dictionary<string, Asset> loadedAssets = [];
    readonly HashSet<string> permanentAssets = [];
    readonly List<string> boosterArchetypes = [];
    readonly Dictionary<TileColour, string> colourTiles = [];
    readonly Dictionary<BombType, string> powerUps = [];

    public string ViewLibrary { get; set; } = "";

    public override string ViewLibraryAssetID => ViewLibrary;

    public override IReadOnlyList<string> BoosterArchetypes => boosterArchetypes;

    /// <summary>Forgets what <see cref="ImportAsset"/> has learned. Loaded assets stay.</summary>
    public override void ClearAssets()
    {
        boosterArchetypes.Clear();
        colourTiles.Clear();
        powerUps.Clear();
    }

    public override void ImportAsset(string id, Asset asset)
    {
        if (asset is BoosterArchetype) boosterArchetypes.Add(id);
        if (asset is Wildcard_TileFactory) colourTiles[TileColour.Wildcard] = id;
        // Factories that derive from StandardColour_TileFactory make other pieces.
        if (asset is StandardColour_TileFactory coloured && asset.GetType() == typeof(StandardColour_TileFactory)) colourTiles[coloured.Colour] = id;
        if (asset is Bomb_Factory powerUp) powerUps[powerUp.BombType] = id;
    }

    public override void Initialize() => loadedAssets.Clear();

    public override Task<T?> LoadAsset<T>(string assetID, bool permanent = false) where T : class
    {
        if (!Assets.Has<Asset>(assetID)) throw new InvalidOperationException("Failed to load asset " + assetID);
        if (permanent) permanentAssets.Add(assetID);
        if (!loadedAssets.TryGetValue(assetID, out var asset))
        {
            asset = Assets.Load<Asset>(assetID);
            loadedAssets[assetID] = asset;
        }
        if (asset is not T) EngineLog.Error($"Failed to cast loaded asset to {typeof(T).Name}, asset is {asset.GetType().Name}");
        return Task.FromResult(asset as T);
    }

    /// <summary>
    /// Unloads levels only. Kinds and factories stay: they are small and refer to each other, and a goal that asks for a kind would not recognise a second copy
    /// of it.
    /// </summary>
    public override void UnloadAsset(string assetID)
    {
        if (permanentAssets.Contains(assetID) || !loadedAssets.Remove(assetID, out var asset)) return;
        if (asset is Match3Level) Assets.Release(asset);
    }

    public override void UnloadAllAssets()
    {
        foreach (string id in loadedAssets.Keys.ToArray()) UnloadAsset(id);
    }

    public override string GetTileColourAssetID(TileColour colour) =>
        colourTiles.TryGetValue(colour, out string? id) ? id : throw new ArgumentOutOfRangeException(nameof(colour), "Failed to find colour tile asset ID");

    public override IReadOnlyList<string> GetBoosterFactoryAssetIDs(string boosterID, bool isVertical = false)
    {
        BombType? powerUp = boosterID switch
        {
            "Homing" => BombType.Homing,
            "Rocket" => isVertical ? BombType.VerticalRow : BombType.HorizontalRow,
            "Bomb" => BombType.Large,
            "DiscoBall" => BombType.DiscoBall,
            _ => null,
        };
        if (powerUp is { } type && powerUps.TryGetValue(type, out string? id)) return [id];
        throw new InvalidOperationException("No tile factory specified for booster type: " + boosterID);
    }

    protected override void OnLoaded()
    {
        foreach (var asset in Assets.LoadAll<BaseLoadableMatch3Asset>("kinds")) ImportAsset(asset.Key, asset);
    }
}

using System.Collections.Frozen;
using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>Gives level files the kinds that are already loaded, on any thread. It counts the assets that each thread has not released.</summary>
sealed class LoadedKinds(IEnumerable<BaseLoadableMatch3Asset> kinds) : Match3AssetLoader
{
    [ThreadStatic]
    static int held;

    readonly FrozenDictionary<string, BaseLoadableMatch3Asset> kinds = kinds.ToFrozenDictionary(kind => kind.Key);

    public static int Held => held;

    public override IReadOnlyList<string> BoosterArchetypes => [];

    public override string ViewLibraryAssetID => "";

    public override void ClearAssets() { }

    public override void ImportAsset(string id, Asset asset) { }

    public override Task<T?> LoadAsset<T>(string assetID, bool permanent = false) where T : class
    {
        var asset = kinds.GetValueOrDefault(assetID) as T;
        if (asset != null) held++;
        return Task.FromResult(asset);
    }

    public override void UnloadAsset(string assetID) => held--;

    public override void UnloadAllAssets() => held = 0;

    public override string GetTileColourAssetID(TileColour colour) => throw new NotSupportedException();

    public override IReadOnlyList<string> GetBoosterFactoryAssetIDs(string boosterID, bool isVertical = false) => throw new NotSupportedException();
}

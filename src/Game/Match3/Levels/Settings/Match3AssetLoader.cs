namespace Lumavale.Match3;

/// <summary>Finds match-3 assets by their ids, and knows the ids of those that code asks for.</summary>
public abstract class Match3AssetLoader : Match3AssetImporter
{
    public Match3LevelTrack? MainLevelTrack { get; set; }

    /// <summary>The ids of all boosters.</summary>
    public abstract IReadOnlyList<string> BoosterArchetypes { get; }

    public abstract string ViewLibraryAssetID { get; }

    /// <summary>The track that numbers the game's levels.</summary>
    public virtual Match3LevelTrack? GetCurrentMainTrack() => MainLevelTrack;

    public virtual void Initialize() { }

    /// <summary>Returns null when there is no such <typeparamref name="T"/>. For an unknown id it may throw instead. A permanent asset stays loaded.</summary>
    public abstract Task<T?> LoadAsset<T>(string assetID, bool permanent = false) where T : Asset;

    public abstract void UnloadAsset(string assetID);

    public abstract void UnloadAllAssets();

    /// <summary>The id of the factory that makes plain tiles of a colour.</summary>
    public abstract string GetTileColourAssetID(TileColour colour);

    /// <summary>The ids of the tile factories that a booster places.</summary>
    public abstract IReadOnlyList<string> GetBoosterFactoryAssetIDs(string boosterID, bool isVertical = false);
}

namespace Lumavale.Match3;

/// <summary>An asset that is filled with other assets by their ids. The game's loader fills itself when it is loaded.</summary>
public abstract class Match3AssetImporter : Asset
{
    public abstract void ClearAssets();

    public abstract void ImportAsset(string id, Asset asset);
}

namespace Lumavale.Match3;

/// <summary>An asset that the tools fill with other assets by their ids.</summary>
public abstract class Match3AssetImporter : Asset
{
    public abstract void ClearAssets();

    public abstract void ImportAsset(string id, Asset asset);
}

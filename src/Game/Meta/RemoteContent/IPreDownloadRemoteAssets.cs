namespace Lumavale.Meta;

/// <summary>A service that needs content on the device before the game can go on.</summary>
public interface IPreDownloadRemoteAssets
{
    /// <summary>The keys of that content.</summary>
    Task<IReadOnlyList<string>> GetPreDownloadAssetAddresses();
}

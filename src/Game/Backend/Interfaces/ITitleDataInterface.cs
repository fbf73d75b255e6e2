namespace Lumavale.Backend;

/// <summary>The documents that the backend publishes for all players.</summary>
public interface ITitleDataInterface
{
    /// <summary>The keys to download for a version; null means the current one.</summary>
    IReadOnlyList<string> GetAllLoadKeys(string? version = null);
}

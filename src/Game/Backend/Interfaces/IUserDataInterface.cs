using System.Text.Json.Nodes;

namespace Lumavale.Backend;

/// <summary>Loads and saves the player's documents, and remembers what the backend holds. A save sends whatever it is given, and is never cancelled.</summary>
public interface IUserDataInterface
{
    Task SaveAsync(string key, JsonNode? data, UserDataStorageType storageType, string saveReason);

    Task SaveAllAsync(IReadOnlyDictionary<string, JsonNode?> objects, UserDataStorageType storageType, string saveReason);

    /// <summary>Asks what to save only when it is this save's turn, so that it writes over nothing that a function has changed meanwhile.</summary>
    Task SaveAllAsync(Func<IReadOnlyDictionary<string, JsonNode?>> getObjects, UserDataStorageType storageType, string saveReason);

    /// <param name="keys">Null for all. Objects are always loaded all together.</param>
    Task<IReadOnlyDictionary<string, JsonNode?>> LoadAllAsync(UserDataStorageType storageType, IReadOnlyList<string>? keys = null);

    void ClearDataCache();

    /// <summary>True when the value is not the one that the backend is known to hold.</summary>
    bool CheckDataCache(UserDataStorageType type, string key, JsonNode? token, string? ignoredKey = null);

    /// <summary>Notes that the backend now holds this value.</summary>
    void UpdateDataCache(UserDataStorageType type, string key, JsonNode? token, string changeReason, bool pushDataChangedEvent);
}

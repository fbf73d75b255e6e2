namespace Lumavale.Backend;

/// <summary>The keys under which the player's records are stored.</summary>
public static class PlayerDataKeys
{
    public const string CoreData = nameof(CoreData);
    public const string SecondaryCoreData = nameof(SecondaryCoreData);
    public const string CascadeEventData = "RealtimeEvent_CascadeEvent"; // every event has such a key, with its own id
}

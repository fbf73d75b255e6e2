/*
 * Holds stored objects as JSON; a DataObject may be null even when its entry exists.
 */
namespace Lumavale.Outside.PlayFab;

public sealed record GetObjectsResult
{
    public Dictionary<string, StoredObject> Objects { get; set; } = [];

    public sealed record StoredObject(string ObjectName, JsonNode? DataObject);
}

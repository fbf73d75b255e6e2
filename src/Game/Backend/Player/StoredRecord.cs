using System.Text.Json.Nodes;

namespace Lumavale.Backend;

/// <summary>
/// A record that both the game and the backend's functions write whole. It remembers what the backend held when both were last the same, so that a copy
/// from there never replaces a change that is still to be saved.
/// </summary>
/// <param name="ownMembers">The JSON names of the members that only the game writes.</param>
sealed class StoredRecord<T>(string key, params string[] ownMembers) where T : class, new()
{
    JsonObject? agreedRecord;

    public string Key => key;

    public T Value { get; set; } = new();

    public JsonObject ToJson() => ToJson(Value);

    public void WasSaved(JsonNode? saved) => agreedRecord = saved!.AsObject();

    /// <summary>
    /// Takes over a loaded record, but keeps what the game has changed and not saved yet. When the backend has changed the same member,
    /// its value counts, unless only the game writes that member.
    /// </summary>
    public void TakeLoaded(JsonNode? stored)
    {
        var own = ToJson();
        var theirs = ToJson(stored.To<T>() ?? new());
        Take(theirs, own.Select(member => member.Key).Where(name => HasChanged(own, name) && (ownMembers.Contains(name) || !HasChanged(theirs, name))));

        bool HasChanged(JsonObject record, string name) => agreedRecord != null && !JsonHelper.BetterDeepEquals(record[name], agreedRecord[name]);
    }

    /// <summary>Takes over the record from a function's answer, but keeps the members that no function writes.</summary>
    public void TakeAnswered(JsonNode answered) =>
        Take(ToJson(answered.To<T>() ?? throw new InvalidOperationException($"Failed to parse user core data from the given json: {answered}")), ownMembers);

    static JsonObject ToJson(T record) => JsonHelper.ToNode(record)!.AsObject();

    void Take(JsonObject theirs, IEnumerable<string> kept)
    {
        var own = ToJson();
        var merged = theirs.DeepClone();
        foreach (string name in kept) merged[name] = own[name]?.DeepClone();
        Value = merged.To<T>()!;
        agreedRecord = theirs;
    }
}

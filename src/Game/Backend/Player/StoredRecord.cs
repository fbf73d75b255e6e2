using System.Text.Json.Nodes;

namespace Lumavale.Backend;

/// <summary>
/// A record that both the game and the backend's functions write whole. It knows what the backend held when they last agreed, so that a copy
/// from there never wipes out a change that is still waiting for its save.
/// </summary>
/// <param name="ownMembers">The JSON names of what only the game writes.</param>
sealed class StoredRecord<T>(string key, params string[] ownMembers) where T : class, new()
{
    JsonObject? agreed;

    public string Key => key;

    public T Value { get; set; } = new();

    public JsonObject ToJson() => JsonHelper.ToNode(Value)!.AsObject();

    public void WasSaved(JsonNode? saved) => agreed = saved!.AsObject();

    /// <summary>Takes what was loaded, except for what has been changed here since the last agreement.</summary>
    public void TakeLoaded(JsonNode? stored)
    {
        var own = ToJson();
        Take(stored.To<T>() ?? new(), own.Select(member => member.Key).Where(name => agreed != null && !JsonHelper.BetterDeepEquals(own[name], agreed[name])));
    }

    /// <summary>Takes what a function has answered, except for the members that no function writes.</summary>
    public void TakeAnswered(JsonNode answered) =>
        Take(answered.To<T>() ?? throw new InvalidOperationException($"Failed to parse user core data from the given json: {answered}"), ownMembers);

    void Take(T theirs, IEnumerable<string> kept)
    {
        var (own, stored) = (ToJson(), JsonHelper.ToNode(theirs)!.AsObject());
        var merged = stored.DeepClone();
        foreach (string name in kept) merged[name] = own[name]?.DeepClone();
        (Value, agreed) = (merged.To<T>()!, stored);
    }
}

using System.Text.Json;

namespace Lumavale.Outside.Embedded;

/// <summary>The two records that both the game and the functions write.</summary>
static class SavedRecords
{
    /// <summary>A copy of the record in which missing members have their defaults. Throws for a member of the wrong kind: the game could not start with it.</summary>
    public static JsonObject Complete(string name, JsonNode? record, string defaults) =>
        Fill(name, record?.DeepClone() ?? new JsonObject(), JsonNode.Parse(defaults)!.AsObject());

    /// <summary>The stored record after a save of the game. The save may be old, so members that only functions write keep their stored values.</summary>
    public static JsonObject Save(string name, JsonNode? saved, JsonObject stored, string defaults, string[] savedByGame)
    {
        var record = Complete(name, saved, defaults);
        foreach (var (member, _) in JsonNode.Parse(defaults)!.AsObject())
            if (!savedByGame.Contains(member)) record[member] = stored[member]?.DeepClone();
        return record;
    }

    static JsonObject Fill(string name, JsonNode given, JsonObject defaults)
    {
        var record = given as JsonObject ?? throw new Refusal($"{name} must be a JSON object");
        foreach (var (member, fallback) in defaults)
        {
            if (record[member] is not { } value) record[member] = fallback?.DeepClone();
            else if (KindOf(value) != KindOf(fallback)) throw new Refusal($"{name}.{member} is of the wrong kind");
            else if (fallback is JsonObject inner) Fill(member, value, inner);
        }
        return record;
    }

    /// <summary>Null stands for a text that isn't set. True and false are one kind.</summary>
    static JsonValueKind KindOf(JsonNode? value) => value?.GetValueKind() switch
    {
        null => JsonValueKind.String,
        JsonValueKind.True => JsonValueKind.False,
        { } kind => kind,
    };
}

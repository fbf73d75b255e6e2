using System.Text.Json;

namespace Lumavale.Utilities;

/// <summary>JSON as the rest of the game reads and writes it.</summary>
public sealed class JsonUtilityProcessor : IJSONProcessor
{
    public string SerialiseObject(object obj) => JsonSerializer.Serialize(obj, JsonHelper.Options);

    public T DeserialiseObject<T>(string json) => JsonSerializer.Deserialize<T>(json, JsonHelper.Options)!;

    public void PopulateObject(object obj, string json) => JsonHelper.Populate(JsonHelper.Parse(json), obj);
}

using System.Globalization;
using System.Text.Json;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>A JSON object from outside. A member of the wrong kind makes its getter refuse the request; for a missing or null one it returns the fallback.</summary>
public class Fields(JsonObject json)
{
    const int LongestName = 200;

    public JsonObject Json => json;

    /// <param name="what">Names the text in the refusal.</param>
    public static Fields Parse(string text, string what) => new(ParseValue(text, what) as JsonObject ?? throw new Refusal($"{what} must be a JSON object"));

    public static JsonNode? ParseValue(string text, string what)
    {
        try { return JsonNode.Parse(text, documentOptions: new JsonDocumentOptions { AllowDuplicateProperties = false }); }
        catch (Exception error) when (error is JsonException or InvalidOperationException)
        {
            throw new Refusal(PlayFabErrorCode.JsonParseError, $"{what} is no JSON");
        }
    }

    public bool Has(string name) => json[name] != null;

    public int Number(string name, int fallback = 0) => json[name] is { } value ? As<int>(value, name, "a whole number") : fallback;

    /// <summary>A number that can't be negative, such as a price or a count.</summary>
    public int Amount(string name)
    {
        int amount = Number(name);
        return amount >= 0 ? amount : throw new Refusal($"{name} must not be negative");
    }

    public float Fraction(string name) => json[name] is { } value ? As<float>(value, name, "a number") : 0;

    public bool Flag(string name, bool fallback = false) => json[name]?.GetValueKind() switch
    {
        null => fallback,
        JsonValueKind.True => true,
        JsonValueKind.False => false,
        _ => throw Wrong(name, "true or false"),
    };

    /// <summary>A text of any length.</summary>
    public string Text(string name) => json[name] is { } value ? AsText(value, name) : "";

    /// <summary>An id or key: short, and never empty.</summary>
    public string Name(string name) => AsName(json[name], name);

    public Fields Object(string name) => new(json[name] is { } value ? value as JsonObject ?? throw Wrong(name, "an object") : []);

    public JsonArray List(string name) => json[name] is { } value ? value as JsonArray ?? throw Wrong(name, "a list") : [];

    public List<Fields> Objects(string name) => [.. List(name).Select(item => new Fields(item as JsonObject ?? throw Wrong(name, "a list of objects")))];

    public List<string> Names(string name) => [.. List(name).Select(item => AsName(item, name))];

    public List<long> Numbers(string name) => [.. List(name).Select(item => As<long>(item, name, "a list of whole numbers"))];

    /// <summary>Parses the number's JSON text: a number that was set in code could otherwise be read only as the type it was set as.</summary>
    static T As<T>(JsonNode? value, string name, string kind) where T : IParsable<T> =>
        value?.GetValueKind() == JsonValueKind.Number && T.TryParse(value.ToJsonString(), CultureInfo.InvariantCulture, out var number)
            ? number
            : throw Wrong(name, kind);

    static string AsText(JsonNode? value, string name)
    {
        try { return value?.GetValue<string>() ?? throw Wrong(name, "a text"); }
        catch (InvalidOperationException) { throw Wrong(name, "a text"); }
    }

    static string AsName(JsonNode? value, string name) =>
        AsText(value, name) is { Length: > 0 and <= LongestName } text ? text : throw Wrong(name, $"a text of 1 to {LongestName} characters");

    static Refusal Wrong(string name, string kind) => new($"{name} must be {kind}");
}

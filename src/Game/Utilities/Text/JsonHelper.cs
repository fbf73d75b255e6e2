using System.Collections;
using System.Globalization;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using System.Text.Json.Serialization.Metadata;
using Lumavale.Outside;

namespace Lumavale.Utilities;

/// <summary>
/// JSON in the whole game is <see cref="JsonNode"/>, read and written with <see cref="Options"/>: documents keep the order of their members, dates are
/// plain texts, and a missing value is the same as null. This class adds what that library lacks: filling an object that exists already, merging
/// documents, and finding how two versions of a document differ.
/// </summary>
public static class JsonHelper
{
    /// <summary>Fields count as members, names are matched without regard to case, enums are numbers.</summary>
    public static JsonSerializerOptions Options { get; } = new()
    {
        IncludeFields = true,
        PropertyNameCaseInsensitive = true,
        NumberHandling = JsonNumberHandling.AllowReadingFromString,
        Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping,
        TypeInfoResolver = new DefaultJsonTypeInfoResolver(),
    };

    /// <summary>
    /// Works out in the background how these classes, the classes derived from them, and all their members are read and written. Otherwise this happens
    /// when a class is first used, and holds up that frame.
    /// </summary>
    public static void Prepare(params Type[] kinds)
    {
        if (MainThread.CollectsWorkers && !Display.IsWatched) return; // nobody sees a frame that is held up
        var done = new HashSet<Type>();
        Task.Run(() => Visit(kinds.Concat(kinds.SelectMany(TypeTable.All)))).Forget(nameof(Prepare));

        void Visit(IEnumerable<Type> types)
        {
            foreach (var type in types.Where(done.Add))
            {
                var info = Options.GetTypeInfo(type);
                Visit(info.Properties.Select(member => member.PropertyType).Append(info.ElementType ?? type));
            }
        }
    }

    /// <summary>
    /// Writes the members that <paramref name="value"/> holds into the object and leaves all others. Records inside the object are
    /// filled in place, lists and tables get the new entries added, arrays and plain values are replaced.
    /// </summary>
    public static void Populate(JsonNode? value, object target)
    {
        switch (value, target)
        {
            case (JsonArray, IList { IsFixedSize: false } list):
                foreach (object? item in (IList)Read(value, target.GetType())!) list.Add(item);
                break;
            case (JsonObject, IDictionary table):
                foreach (DictionaryEntry entry in (IDictionary)Read(value, target.GetType())!) table[entry.Key] = entry.Value;
                break;
            case (JsonObject document, _):
                var members = Options.GetTypeInfo(target.GetType()).Properties;
                foreach (var (name, part) in document)
                    if (members.FirstOrDefault(m => m.Name.Equals(name, StringComparison.OrdinalIgnoreCase)) is { } member)
                        PopulateMember(member, part, target);
                break;
            default:
                throw new InvalidOperationException($"A {target.GetType().Name} can't be filled from {ToText(value)}");
        }
    }

    static void PopulateMember(JsonPropertyInfo member, JsonNode? value, object owner)
    {
        object? current = member.Get?.Invoke(owner);
        bool inPlace = current != null && (value, Options.GetTypeInfo(current.GetType()).Kind) switch
        {
            (JsonObject, JsonTypeInfoKind.Object or JsonTypeInfoKind.Dictionary) => true,
            (JsonArray, JsonTypeInfoKind.Enumerable) => current is IList { IsFixedSize: false },
            _ => false,
        };
        if (inPlace) Populate(value, current!);
        if (inPlace && !member.PropertyType.IsValueType) return;
        member.Set?.Invoke(owner, inPlace ? current : Read(value, member.PropertyType));
    }

    static object? Read(JsonNode? value, Type type) => value.Deserialize(type, Options);

    /// <summary>Reads a document. When an object has the same name twice, the last one counts.</summary>
    public static JsonNode? Parse(string text)
    {
        return Copy(JsonElement.Parse(JsonText.WithoutHalfLetters(text)));

        static JsonNode? Copy(JsonElement value)
        {
            if (value.ValueKind == JsonValueKind.Array) return new JsonArray([.. value.EnumerateArray().Select(Copy)]);
            if (value.ValueKind != JsonValueKind.Object) return JsonValue.Create(value);
            var members = new JsonObject();
            foreach (var member in value.EnumerateObject()) members[member.Name] = Copy(member.Value);
            return members;
        }
    }

    /// <summary>An object as a document, with all members of its actual class.</summary>
    public static JsonNode? ToNode(object? value) => JsonSerializer.SerializeToNode(value, value?.GetType() ?? typeof(object), Options);

    /// <summary>A document as an object; the default for null.</summary>
    public static T? To<T>(this JsonNode? value) => value == null ? default : value.Deserialize<T>(Options);

    /// <summary>The value as compact JSON text.</summary>
    public static string ToText(JsonNode? value) => value?.ToJsonString(Options) ?? "null";

    /// <summary>True for the boolean true and for the text "true" in any case.</summary>
    public static bool IsJsonTokenTrue(JsonNode? token) => token?.GetValueKind() switch
    {
        JsonValueKind.True => true,
        JsonValueKind.String => string.Equals(token.GetValue<string>(), "true", StringComparison.OrdinalIgnoreCase),
        _ => false,
    };

    /// <summary>Merges a patch into the document: objects member by member, everything else is replaced.</summary>
    public static void ApplyPatch(JsonObject target, JsonObject patch)
    {
        foreach (var (name, value) in patch)
        {
            if (target[name] is JsonObject inner && value is JsonObject innerPatch) ApplyPatch(inner, innerPatch);
            else target[name] = value?.DeepClone();
        }
    }

    /// <summary>Deep equality; the order of members doesn't count.</summary>
    /// <param name="ignoreKey">A member of the outermost objects that may differ.</param>
    public static bool BetterDeepEquals(JsonNode? first, JsonNode? second, string? ignoreKey = null)
    {
        switch (first, second)
        {
            case (null, null):
                return true;
            case (JsonObject a, JsonObject b):
                int others = b.Count(member => member.Key != ignoreKey);
                foreach (var (name, value) in a)
                {
                    if (name == ignoreKey) continue;
                    if (!b.TryGetPropertyValue(name, out var other) || !BetterDeepEquals(value, other)) return false;
                    others--;
                }
                return others == 0;
            case (JsonArray a, JsonArray b):
                return a.SequenceEqual(b, BetterJsonTokenEqualityComparer.Instance);
            case (JsonValue, JsonValue):
                return Comparable(first).Equals(Comparable(second));
            default:
                return false;
        }
    }

    /// <summary>
    /// How a value differs from an earlier version. The result is empty when they are equal. For objects it has one member for each name that differs;
    /// otherwise it has "+" with what is new and "-" with what is gone. Texts longer than the limit are cut (0: never). Inside a member that both versions
    /// have, the limit is always 50.
    /// </summary>
    /// <param name="model">The earlier version.</param>
    public static JsonObject FindDiff(JsonNode? current, JsonNode? model, int maxStringLength = 50)
    {
        var diff = new JsonObject();
        if (BetterDeepEquals(current, model)) return diff;
        switch (current, model)
        {
            case (JsonObject now, JsonObject before):
                foreach (var (name, value) in now)
                    if (!before.ContainsKey(name)) diff[name] = new JsonObject { ["+"] = Shorten(value, maxStringLength) };
                foreach (var (name, value) in before)
                    if (!now.ContainsKey(name)) diff[name] = new JsonObject { ["-"] = Shorten(value, maxStringLength) };
                foreach (var (name, value) in now)
                {
                    if (!before.TryGetPropertyValue(name, out var old)) continue;
                    var inner = FindDiff(ParseText(value, maxStringLength), ParseText(old, maxStringLength));
                    if (inner.Count > 0) diff[name] = inner;
                }
                break;
            case (JsonArray now, JsonArray before):
                AddMissing("+", now, before);
                AddMissing("-", before, now);
                break;
            default:
                // A value that has changed its kind is shown whole.
                bool isSameKind = current?.GetValueKind() == model?.GetValueKind();
                diff["+"] = isSameKind ? Shorten(current, maxStringLength) : current?.DeepClone();
                diff["-"] = isSameKind ? Shorten(model, maxStringLength) : model?.DeepClone();
                break;
        }
        return diff;

        void AddMissing(string sign, JsonArray from, JsonArray other)
        {
            var missing = from.Except(other, BetterJsonTokenEqualityComparer.Instance).Select(item => Shorten(item, maxStringLength)).ToArray();
            if (missing.Length > 0) diff[sign] = new JsonArray(missing);
        }
    }

    /// <summary>Flattens a difference into one line for each change: its path, the old value, the new value.</summary>
    public static JsonArray CompressDiff(JsonNode? current)
    {
        var lines = new JsonArray();
        Visit(current, "");
        return lines;

        void Visit(JsonNode? value, string path)
        {
            if (value is not JsonObject change)
            {
                lines.Add($"{path}: + {value}");
                return;
            }
            bool added = change.TryGetPropertyValue("+", out var now);
            bool removed = change.TryGetPropertyValue("-", out var before);
            if (added && removed && before is not JsonArray) // the items that a list has lost and gained are no pairs
            {
                lines.Add($"{path}: {Quoted(before)} -> {Quoted(now)}");
                return;
            }
            if (removed) lines.Add($"{path}: - {Quoted(before)}");
            if (added) lines.Add($"{path}: + {Quoted(now)}");
            if (added || removed) return;
            foreach (var (name, inner) in change) Visit(inner, path == "" ? name : $"{path}.{name}");
        }

        static string Quoted(JsonNode? value) => ToText(value).Replace('"', '\'');
    }

    /// <summary>Numbers are equal by kind and value: 1.5 is 1.50, but 1 is not 1.0.</summary>
    static object Comparable(JsonNode? value)
    {
        string text = ToText(value);
        return value?.GetValueKind() == JsonValueKind.Number && text.AsSpan().ContainsAny(".eE") ? double.Parse(text, CultureInfo.InvariantCulture) : text;
    }

    static JsonNode? Shorten(JsonNode? value, int limit)
    {
        if (limit == 0 || value?.GetValueKind() != JsonValueKind.String) return value?.DeepClone();
        string text = value.GetValue<string>();
        string suffix = $"... Truncated(Length: {text.Length})";
        return limit + suffix.Length < text.Length ? text[..limit] + suffix : text;
    }

    /// <summary>Records are often stored as texts inside other records; a long one is opened, so that its parts can be compared.</summary>
    static JsonNode? ParseText(JsonNode? value, int minimumLength)
    {
        if (value?.GetValueKind() != JsonValueKind.String) return value;
        string text = value.GetValue<string>();
        if (text.Length < Math.Max(minimumLength, 2) || text[0] != '{' || text[^1] != '}') return value;
        try { return Parse(text); }
        catch (JsonException) { return value; }
    }

    /// <summary>Equal when <see cref="BetterDeepEquals"/> says so.</summary>
    public sealed class BetterJsonTokenEqualityComparer : IEqualityComparer<JsonNode?>
    {
        public static BetterJsonTokenEqualityComparer Instance { get; } = new();

        public bool Equals(JsonNode? x, JsonNode? y) => BetterDeepEquals(x, y);

        public int GetHashCode(JsonNode? value) => value switch
        {
            JsonObject members => members.Count,
            JsonArray items => items.Count,
            _ => Comparable(value).GetHashCode(),
        };
    }
}

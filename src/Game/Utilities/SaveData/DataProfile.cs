using System.Globalization;
using System.Text.Json.Serialization;

namespace Lumavale.Utilities;

/// <summary>The values of a save profile, by key. Derived classes may have fields of their own, which are stored, too. Profiles come from the <see cref="DataManager"/>.</summary>
[NotPatchable]
public class DataProfile : Asset, IKeyedData
{
    readonly Dictionary<string, object> keyedDataLookup = [];

    public enum KeyedDataType { Int, Float, String, Bool }

    public sealed class KeyedData
    {
        public string key { get; set; } = "";
        public KeyedDataType type { get; set; }
        public string data { get; set; } = "";
    }

    [JsonIgnore]
    public override string Name { get; set; } = "";

    /// <summary>Raised to save the profile. Each listener returns whether it did.</summary>
    public event Func<DataProfile, bool>? OnSaveProfile;

    /// <summary>True while a manager owns it.</summary>
    [JsonIgnore]
    public bool IsManaged { get; set; }

    /// <summary>The values as they are stored and authored: as texts. A value that can't be read is logged and left out.</summary>
    public KeyedData[] keyedData
    {
        get => [.. keyedDataLookup.Select(entry => new KeyedData
        {
            key = entry.Key,
            type = TypeOf(entry.Value),
            // A float has seven reliable digits.
            data = entry.Value is float number
                ? number.ToString("G7", CultureInfo.InvariantCulture)
                : string.Create(CultureInfo.InvariantCulture, $"{entry.Value}"),
        })];
        set
        {
            keyedDataLookup.Clear();
            foreach (var item in value ?? [])
            {
                if (item?.key == null) EngineLog.Error($"{this} contains keyed data with a null key value. Skipping");
                else if (Parse(item.type, item.data) is not { } parsed)
                    EngineLog.Error($"{this} {DescribeUnreadable(item)}. Skipping");
                else if (!keyedDataLookup.TryAdd(item.key, parsed))
                {
                    EngineLog.Error($"{this} contains a duplicate key value '{item.key}'. "
                        + $"The following value '{item.data}' will be dropped in favour of {keyedDataLookup[item.key]}");
                }
            }
        }
    }

    /// <summary>Asks all listeners to save it; true when one did.</summary>
    public bool SaveProfile() => OnSaveProfile?.GetInvocationList().Cast<Func<DataProfile, bool>>().Count(save => save(this)) > 0;

    /// <summary>Runs before each save.</summary>
    public virtual void ProcessPreSerialisation() { }

    /// <summary>Runs when the profile has been read, copied from a default one, or made new.</summary>
    public virtual void ProcessPostDeserialisation() { }

    public bool ContainsKey(string key) => keyedDataLookup.ContainsKey(key);

    public bool DeleteKey(string key) => keyedDataLookup.Remove(key);

    public void ClearKeys() => keyedDataLookup.Clear();

    public int ReadKeyedInt(string key, int defaultValue = 0) => Read(key, defaultValue);
    public float ReadKeyedFloat(string key, float defaultValue = 0) => Read(key, defaultValue);
    public string ReadKeyedString(string key, string defaultValue = "") => Read(key, defaultValue);
    public bool ReadKeyedBool(string key, bool defaultValue = false) => Read(key, defaultValue);

    public void WriteKey(string key, int value) => keyedDataLookup[key] = value;
    public void WriteKey(string key, float value) => keyedDataLookup[key] = value;
    public void WriteKey(string key, string value) => keyedDataLookup[key] = value;
    public void WriteKey(string key, bool value) => keyedDataLookup[key] = value;

    T Read<T>(string key, T defaultValue) => keyedDataLookup.TryGetValue(key, out object? value) && value is T found ? found : defaultValue;

    static KeyedDataType TypeOf(object value) => value switch
    {
        int => KeyedDataType.Int,
        float => KeyedDataType.Float,
        bool => KeyedDataType.Bool,
        _ => KeyedDataType.String,
    };

    static string DescribeUnreadable(KeyedData item) =>
        item.type switch { KeyedDataType.Int => "an integer", KeyedDataType.Float => "a float", KeyedDataType.Bool => "a bool", _ => null } is { } wanted
            ? $"failed to parse the data '{item.data}' stored under the key '{item.key}' to {wanted}"
            : $"contains the keyed data '{item.key}' with an unknown data type {(int)item.type}";

    static object? Parse(KeyedDataType type, string? data) => type switch
    {
        KeyedDataType.Int => int.TryParse(data, CultureInfo.InvariantCulture, out int value) ? value : null,
        KeyedDataType.Float => float.TryParse(data, NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : null,
        KeyedDataType.Bool => bool.TryParse(data, out bool value) ? value : null,
        KeyedDataType.String => data ?? "",
        _ => null,
    };
}

/*
 * Passes each call on to the static Preferences and holds no values itself, so a key written here
 * is shared with whatever else uses that store. Bools travel as ints, the other types as they are.
 */
namespace Lumavale.Utilities;

/// <summary><see cref="IKeyedData"/> in the preferences of this device, which other code uses, too.</summary>
[NotPatchable]
public sealed class KeyedPreferences : IKeyedData
{
    public static KeyedPreferences Instance { get; } = new();

    public bool ContainsKey(string key) => Preferences.Has(key);

    public bool DeleteKey(string key)
    {
        // Asked before the deletion, because afterwards the key is gone and the result would be
        // lost.
        bool existed = Preferences.Has(key);
        Preferences.Delete(key);
        return existed;
    }

    /// <summary>Deletes all preferences, also those of other code.</summary>
    public void ClearKeys() => Preferences.DeleteAll();

    public int ReadKeyedInt(string key, int defaultValue = 0) => Preferences.GetInt(key, defaultValue);
    public float ReadKeyedFloat(string key, float defaultValue = 0) => Preferences.GetFloat(key, defaultValue);
    public string ReadKeyedString(string key, string defaultValue = "") => Preferences.GetString(key, defaultValue);
    /// <summary>
    /// The default takes the same way as a stored value: true becomes 1, and 1 != 0 gives true
    /// again. Any other int than 0 also reads as true.
    /// </summary>
    public bool ReadKeyedBool(string key, bool defaultValue = false) => Preferences.GetInt(key, defaultValue ? 1 : 0) != 0;

    public void WriteKey(string key, int value) => Preferences.Set(key, value);
    public void WriteKey(string key, float value) => Preferences.Set(key, value);
    public void WriteKey(string key, string value) => Preferences.Set(key, value);
    public void WriteKey(string key, bool value) => Preferences.Set(key, value ? 1 : 0);
}

namespace Lumavale.Utilities;

/// <summary>Small values by key. Each is to be read as the type that it was written as.</summary>
public interface IKeyedData
{
    bool ContainsKey(string key);

    /// <summary>False when there was no such key.</summary>
    bool DeleteKey(string key);

    void ClearKeys();

    int ReadKeyedInt(string key, int defaultValue = 0);
    float ReadKeyedFloat(string key, float defaultValue = 0);
    string ReadKeyedString(string key, string defaultValue = "");
    bool ReadKeyedBool(string key, bool defaultValue = false);

    void WriteKey(string key, int value);
    void WriteKey(string key, float value);
    void WriteKey(string key, string value);
    void WriteKey(string key, bool value);
}

namespace Lumavale.Utilities;

/// <summary>A way to write objects as JSON and to read them, for those who let their users choose one.</summary>
public interface IJSONProcessor
{
    string SerialiseObject(object obj);

    T DeserialiseObject<T>(string json);

    void PopulateObject(object obj, string json);
}

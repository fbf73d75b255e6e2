namespace Lumavale.Utilities;

/// <summary>Writes and reads objects as JSON, for classes that let their users choose how.</summary>
public interface IJSONProcessor
{
    string SerialiseObject(object obj);

    T DeserialiseObject<T>(string json);

    void PopulateObject(object obj, string json);
}

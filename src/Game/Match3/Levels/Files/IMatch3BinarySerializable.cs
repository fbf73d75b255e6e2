namespace Lumavale.Match3;

/// <summary>A small object that travels inside a level file.</summary>
public interface IMatch3BinarySerializable
{
    void Serialize(BinarySerializeData data, Stream stream);

    void LoadFromMemoryStream(BinarySerializeData data, Stream stream);
}

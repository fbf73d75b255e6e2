namespace Lumavale.Match3;

/// <summary>A small object that a level file carries.</summary>
public interface IMatch3BinarySerializable
{
    void Serialize(BinarySerializeData data, Stream stream);

    void LoadFromMemoryStream(BinarySerializeData data, Stream stream);
}

namespace Lumavale.Match3;

/// <summary>
/// The tables of one level file while it is read or written: repeated texts, the assets it names, and the objects it carries. Elements
/// refer to an entry by one byte.
/// </summary>
public sealed class BinarySerializeData
{
    public string ReadStringCache(Stream stream) => throw new NotImplementedException();

    public void WriteStringCache(Stream stream, string text) => throw new NotImplementedException();

    public T ReadAssetReference<T>(Stream stream) where T : BaseLoadableMatch3Asset => throw new NotImplementedException();

    public void WriteReference(Stream stream, BaseLoadableMatch3Asset asset) => throw new NotImplementedException();

    public T ReadAssetCopy<T>(Stream stream) where T : class, IMatch3BinarySerializable => throw new NotImplementedException();

    public void WriteObjectCopy(Stream stream, IMatch3BinarySerializable copy) => throw new NotImplementedException();

    public T? ReadAssetNullableCopy<T>(Stream stream) where T : class, IMatch3BinarySerializable => throw new NotImplementedException();

    public void WriteNullableObjectCopy(Stream stream, IMatch3BinarySerializable? copy) => throw new NotImplementedException();
}

namespace Lumavale.Match3;

/// <summary>
/// The tables of one level file, while it is read or written: texts that are used again, the assets that it names, and the objects that it carries. The rest of
/// the file refers to an entry by one byte.
/// </summary>
public sealed class BinarySerializeData
{
    readonly List<string> strings = [];
    readonly List<BaseLoadableMatch3Asset> references = [];
    readonly List<IMatch3BinarySerializable> objectCopies = [];

    public string ReadStringCache(Stream stream)
    {
        byte index = MemoryStreamHelper.ReadByteSafe(stream);
        if (index == 0) return MemoryStreamHelper.ReadShortString(stream);
        return index <= strings.Count ? strings[index - 1] : throw new InvalidDataException($"There is no text {index} among {strings.Count}");
    }

    /// <summary>Writes the place of the text in the table or, when the table is full, the text itself.</summary>
    public void WriteStringCache(Stream stream, string text)
    {
        if (strings.Count == byte.MaxValue && !strings.Contains(text))
        {
            stream.WriteByte(0);
            MemoryStreamHelper.WriteShortString(stream, text);
            return;
        }
        stream.WriteByte((byte)(FindOrAdd(strings, text) + 1));
    }

    public T ReadAssetReference<T>(Stream stream) where T : BaseLoadableMatch3Asset => Read<T, BaseLoadableMatch3Asset>(stream, references);

    public void WriteReference(Stream stream, BaseLoadableMatch3Asset asset) => MemoryStreamHelper.WriteByteSafe(stream, FindOrAdd(references, asset));

    public T? ReadNullableReference<T>(Stream stream) where T : BaseLoadableMatch3Asset =>
        MemoryStreamHelper.ReadBool(stream) ? ReadAssetReference<T>(stream) : null;

    public void WriteNullableReference(Stream stream, BaseLoadableMatch3Asset? asset)
    {
        MemoryStreamHelper.WriteBool(stream, asset != null);
        if (asset != null) WriteReference(stream, asset);
    }

    public T ReadAssetCopy<T>(Stream stream) where T : class, IMatch3BinarySerializable => Read<T, IMatch3BinarySerializable>(stream, objectCopies);

    public void WriteObjectCopy(Stream stream, IMatch3BinarySerializable copy) => MemoryStreamHelper.WriteByteSafe(stream, FindOrAdd(objectCopies, copy));

    public T? ReadAssetNullableCopy<T>(Stream stream) where T : class, IMatch3BinarySerializable =>
        MemoryStreamHelper.ReadBool(stream) ? ReadAssetCopy<T>(stream) : null;

    public void WriteNullableObjectCopy(Stream stream, IMatch3BinarySerializable? copy)
    {
        MemoryStreamHelper.WriteBool(stream, copy != null);
        if (copy != null) WriteObjectCopy(stream, copy);
    }

    /// <summary>
    /// Reads the tables at the beginning of a file. <paramref name="loadAssets"/> loads the assets with the given ids, all at once.
    /// </summary>
    public async Task ReadTables(Stream stream, Func<string[], Task<BaseLoadableMatch3Asset[]>> loadAssets)
    {
        strings.AddRange(ReadTexts());
        references.AddRange(await loadAssets(ReadTexts()));

        byte copies = MemoryStreamHelper.ReadByteSafe(stream);
        for (int i = 0; i < copies; i++)
        {
            string name = ReadStringCache(stream);
            EngineLog.Info($"Loading object {i}: {name.ReplaceLineEndings(" ")}");
            objectCopies.Add(LevelFileClasses.Create<IMatch3BinarySerializable>(name, "Cannot find type from string: ", "object copy is not serializable: "));
        }
        // All copies exist before the first is read, because one may refer to any other.
        foreach (var copy in objectCopies) copy.LoadFromMemoryStream(this, stream);

        string[] ReadTexts() => MemoryStreamHelper.ReadArray(
            stream, MemoryStreamHelper.ReadByteSafe(stream), () => MemoryStreamHelper.ReadShortString(stream));
    }

    /// <summary>Writes the tables. They come first in the file, but whatever refers to them must be written before.</summary>
    public void WriteTables(Stream stream)
    {
        var names = new MemoryStream();
        var bodies = new MemoryStream();
        // Writing one copy may add further ones.
        for (int i = 0; i < objectCopies.Count; i++) objectCopies[i].Serialize(this, bodies);
        foreach (var copy in objectCopies) WriteStringCache(names, LevelFileClasses.NameOf(copy.GetType()));

        WriteTexts(strings);
        WriteTexts(references.ConvertAll(asset => asset.Key != "" ? asset.Key : throw new InvalidOperationException($"{asset} has no id")));
        MemoryStreamHelper.WriteByteSafe(stream, objectCopies.Count);
        names.WriteTo(stream);
        bodies.WriteTo(stream);

        void WriteTexts(List<string> texts)
        {
            MemoryStreamHelper.WriteByteSafe(stream, texts.Count);
            foreach (string text in texts) MemoryStreamHelper.WriteShortString(stream, text);
        }
    }

    static T Read<T, TEntry>(Stream stream, List<TEntry> table) where T : class, TEntry
    {
        byte index = MemoryStreamHelper.ReadByteSafe(stream);
        if (index >= table.Count) throw new InvalidDataException($"Reference ID is out of bounds! {index} >= {table.Count}");
        return table[index] as T ?? throw new InvalidDataException(
            $"Reference is is wrong type, expected {typeof(T).Name} but got {table[index]!.GetType().Name} for asset {table[index]}");
    }

    static int FindOrAdd<T>(List<T> table, T entry)
    {
        int index = table.IndexOf(entry);
        if (index >= 0) return index;
        table.Add(entry);
        return table.Count - 1;
    }
}

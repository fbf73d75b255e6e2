using System.Buffers.Binary;
using System.Text;

namespace Lumavale.Match3;

/// <summary>
/// Reads and writes the plain values of a level file, little-endian. Throws when a value does not fit or the file ends too early. No memory is taken for what
/// the file only claims to hold.
/// </summary>
public static class MemoryStreamHelper
{
    public static byte ReadByteSafe(Stream stream)
    {
        int value = stream.ReadByte();
        return value >= 0 ? (byte)value : throw TooShort();
    }

    public static void WriteByteSafe(Stream stream, int value) =>
        stream.WriteByte(value is >= 0 and <= byte.MaxValue ? (byte)value : throw new InvalidOperationException($"Byte value is out of bounds {value}"));

    /// <summary>True only when the byte is 1.</summary>
    public static bool ReadBool(Stream stream) => ReadByteSafe(stream) == 1;

    public static void WriteBool(Stream stream, bool value) => stream.WriteByte(value ? (byte)1 : (byte)0);

    public static ushort ReadUShort(Stream stream) => BinaryPrimitives.ReadUInt16LittleEndian(Read(stream, stackalloc byte[2]));

    public static void WriteUShortSafe(Stream stream, int value)
    {
        if (value is < 0 or > ushort.MaxValue) throw new InvalidOperationException($"Ushort value is out of bounds {value}");
        stream.WriteByte((byte)value);
        stream.WriteByte((byte)(value >> 8));
    }

    public static int ReadInt32(Stream stream) => BinaryPrimitives.ReadInt32LittleEndian(Read(stream, stackalloc byte[4]));

    public static void WriteInt32(Stream stream, int value)
    {
        Span<byte> bytes = stackalloc byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(bytes, value);
        stream.Write(bytes);
    }

    public static float ReadFloat(Stream stream) => BitConverter.Int32BitsToSingle(ReadInt32(stream));

    public static void WriteFloat(Stream stream, float value) => WriteInt32(stream, BitConverter.SingleToInt32Bits(value));

    public static string ReadString(Stream stream) => ReadText(stream, ReadInt32(stream));

    public static void WriteString(Stream stream, string value)
    {
        if (value == null) throw new InvalidOperationException("Cannot write null string");
        WriteInt32(stream, value.Length);
        stream.Write(Encoding.ASCII.GetBytes(value));
    }

    /// <summary>Reads a text whose length is stored in two bytes.</summary>
    public static string ReadShortString(Stream stream) => ReadText(stream, ReadUShort(stream));

    public static void WriteShortString(Stream stream, string value)
    {
        WriteUShortSafe(stream, value.Length);
        stream.Write(Encoding.ASCII.GetBytes(value));
    }

    public static BoardPosition ReadPosition(Stream stream)
    {
        int x = ReadInt32(stream);
        return new(x, ReadInt32(stream));
    }

    public static void WritePosition(Stream stream, BoardPosition value)
    {
        WriteInt32(stream, value.X);
        WriteInt32(stream, value.Y);
    }

    /// <summary>Reads a byte that must be one of the enumeration's values.</summary>
    public static T ReadEnum<T>(Stream stream) where T : struct, Enum
    {
        byte number = ReadByteSafe(stream);
        var value = (T)Enum.ToObject(typeof(T), number);
        return Enum.IsDefined(value) ? value : throw new InvalidDataException($"{number} is no {typeof(T).Name}");
    }

    /// <summary>Reads <paramref name="count"/> entries of at least one byte each; <paramref name="readEntry"/> reads one.</summary>
    public static T[] ReadArray<T>(Stream stream, int count, Func<T> readEntry)
    {
        if (count < 0 || count > stream.Length - stream.Position) throw TooShort();
        var entries = new T[count];
        for (int i = 0; i < count; i++) entries[i] = readEntry();
        return entries;
    }

    static string ReadText(Stream stream, int length)
    {
        if (length < 0 || length > stream.Length - stream.Position) throw new InvalidDataException($"The level file ends within a text of {length} letters");
        if (length == 0) return "";
        byte[] bytes = new byte[length];
        stream.ReadExactly(bytes);
        return Encoding.ASCII.GetString(bytes);
    }

    static Span<byte> Read(Stream stream, Span<byte> bytes) =>
        stream.ReadAtLeast(bytes, bytes.Length, throwOnEndOfStream: false) == bytes.Length ? bytes : throw TooShort();

    static InvalidDataException TooShort() => new("The level file ends too early");
}

namespace Lumavale.Match3;

/// <summary>The plain values of a level file, little-endian. A read past the end and a value that does not fit are errors.</summary>
public static class MemoryStreamHelper
{
    public static byte ReadByteSafe(Stream stream) => throw new NotImplementedException();

    public static void WriteByteSafe(Stream stream, int value) => throw new NotImplementedException();

    public static bool ReadBool(Stream stream) => throw new NotImplementedException();

    public static void WriteBool(Stream stream, bool value) => throw new NotImplementedException();

    public static ushort ReadUShort(Stream stream) => throw new NotImplementedException();

    public static void WriteUShortSafe(Stream stream, int value) => throw new NotImplementedException();

    public static int ReadInt32(Stream stream) => throw new NotImplementedException();

    public static void WriteInt32(Stream stream, int value) => throw new NotImplementedException();

    public static float ReadFloat(Stream stream) => throw new NotImplementedException();

    public static void WriteFloat(Stream stream, float value) => throw new NotImplementedException();

    public static string ReadString(Stream stream) => throw new NotImplementedException();

    public static void WriteString(Stream stream, string value) => throw new NotImplementedException();
}

/*
 * Packs bytes with gzip and unpacks them again, giving up with an InvalidDataException when the
 * unpacked data grows too large.
 */
using System.IO.Compression;

namespace Lumavale.Utilities;

public sealed class CompressionProcessor : DataProcessorBase
{
    /// <summary>More bytes than any profile has: a damaged file must not fill the memory.</summary>
    const int Largest = 64 << 20;

    public override byte[] SaveData(byte[] data)
    {
        using var output = new MemoryStream();
        // Closing the gzip stream writes its last bytes, so this must end before ToArray, which
        // still works on the closed output.
        using (var gzip = new GZipStream(output, CompressionLevel.Optimal)) gzip.Write(data);
        return output.ToArray();
    }

    public override byte[] LoadData(byte[] data)
    {
        using var gzip = new GZipStream(new MemoryStream(data), CompressionMode.Decompress);
        using var output = new MemoryStream();
        byte[] buffer = new byte[1 << 16];
        int length = gzip.Read(buffer);
        while (length > 0)
        {
            // Tested before each write, so the output can pass the limit by at most one buffer,
            // 65,536 bytes.
            if (output.Length > Largest) throw new InvalidDataException("It is too large");
            output.Write(buffer, 0, length);
            length = gzip.Read(buffer);
        }
        return output.ToArray();
    }
}

/*
 * Encodes a text as Base64 and back, where both directions need the same two strings in the same
 * roles: primary makes the AES key, secondary the IV.
 */
using System.IO.Compression;
using System.Security.Cryptography;
using System.Text;

namespace Lumavale.Backend;

/// <summary>Packs and unpacks requests that are sent without a login, as the functions expect them: gzip, then AES, then Base64. It keeps no key.</summary>
[NotPatchable]
public static class AnonymousRequestUtility
{
    public static byte[] GetKey(string key) => SHA256.HashData(Encoding.UTF8.GetBytes(key));

    /// <summary>
    /// MD5's 16 bytes match the AES block size; the 32 bytes from GetKey select AES-256.
    /// </summary>
    public static byte[] GetIV(string key) => MD5.HashData(Encoding.UTF8.GetBytes(key));

    public static string Encrypt(string value, string primary, string secondary)
    {
        using var packed = new MemoryStream();
        // Closing the writer ends the gzip stream, so it must happen before ToArray.
        using (var writer = new BinaryWriter(new GZipStream(packed, CompressionMode.Compress))) writer.Write(value);
        using var aes = Aes.Create();
        aes.Key = GetKey(primary);
        return Convert.ToBase64String(aes.EncryptCbc(packed.ToArray(), GetIV(secondary), PaddingMode.Zeros));
    }

    public static string Decrypt(string encrypted, string primary, string secondary)
    {
        using var aes = Aes.Create();
        aes.Key = GetKey(primary);
        byte[] packed = aes.DecryptCbc(Convert.FromBase64String(encrypted), GetIV(secondary), PaddingMode.Zeros);
        using var reader = new BinaryReader(new GZipStream(new MemoryStream(packed), CompressionMode.Decompress));
        // Zero padding stays on the decrypted bytes, but ReadString stops at the count in its
        // length prefix.
        return reader.ReadString();
    }
}

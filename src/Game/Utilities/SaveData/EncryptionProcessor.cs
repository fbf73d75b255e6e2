using System.Security.Cryptography;
using System.Text;

namespace Lumavale.Utilities;

/// <summary>
/// Keeps a profile from being read or changed by others (AES-GCM). The pass phrases come from the deployment, see <see cref="EnvironmentSettings"/>;
/// files written with others can't be read. A file is a random nonce, the tag, and the encrypted bytes.
/// </summary>
public sealed class EncryptionProcessor : DataProcessorBase
{
    const int NonceSize = 12, TagSize = 16;

    /// <summary>The variable that holds the pass phrase of the key.</summary>
    public string PrimaryKey { get; set; } = "SaveDataPrimaryKey";

    /// <summary>The variable that holds a second pass phrase, which must be the same too.</summary>
    public string SecondaryKey { get; set; } = "SaveDataSecondaryKey";

    public override byte[] SaveData(byte[] data)
    {
        var output = new byte[NonceSize + TagSize + data.Length];
        var (nonce, tag, encrypted) = Parts(output);
        RandomNumberGenerator.Fill(nonce.Span);
        using var cipher = MakeCipher();
        cipher.Encrypt(nonce.Span, data, encrypted.Span, tag.Span, SecondPhrase());
        return output;
    }

    public override byte[] LoadData(byte[] data)
    {
        if (data.Length < NonceSize + TagSize) throw new InvalidDataException("It is too short");
        var (nonce, tag, encrypted) = Parts(data);
        var output = new byte[encrypted.Length];
        using var cipher = MakeCipher();
        try { cipher.Decrypt(nonce.Span, encrypted.Span, tag.Span, output, SecondPhrase()); }
        catch (AuthenticationTagMismatchException) { throw new InvalidDataException("It was changed, or written with another key"); }
        return output;
    }

    static (Memory<byte> Nonce, Memory<byte> Tag, Memory<byte> Encrypted) Parts(Memory<byte> file) =>
        (file[..NonceSize], file.Slice(NonceSize, TagSize), file[(NonceSize + TagSize)..]);

    AesGcm MakeCipher() => new(SHA256.HashData(Encoding.UTF8.GetBytes(EnvironmentSettings.Require(PrimaryKey))), TagSize);

    byte[] SecondPhrase() => Encoding.UTF8.GetBytes(EnvironmentSettings.Require(SecondaryKey));
}

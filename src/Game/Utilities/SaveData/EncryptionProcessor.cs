using System.Security.Cryptography;
using System.Text;

namespace Lumavale.Utilities;

/// <summary>
/// Encrypts a profile with AES-256 in CBC mode. The pass phrases stand in "environment.json" (see <see cref="EnvironmentSettings"/>); a file written with
/// other ones can't be read. All files use the same initialisation vector, because the files that players already have do.
/// </summary>
public sealed class EncryptionProcessor : DataProcessorBase
{
    /// <summary>The variable that holds the pass phrase of the key.</summary>
    public string PrimaryKey { get; set; } = "SaveDataPrimaryKey";

    /// <summary>The variable that holds the pass phrase of the initialisation vector.</summary>
    public string SecondaryKey { get; set; } = "SaveDataSecondaryKey";

    /// <summary>How the last block is filled up.</summary>
    public PaddingMode PaddingMode { get; set; } = PaddingMode.PKCS7;

    public override byte[] SaveData(byte[] data)
    {
        using var cipher = MakeCipher();
        return cipher.EncryptCbc(data, InitialisationVector(), PaddingMode);
    }

    public override byte[] LoadData(byte[] data)
    {
        using var cipher = MakeCipher();
        try { return cipher.DecryptCbc(data, InitialisationVector(), PaddingMode); }
        catch (CryptographicException error) { throw new InvalidDataException("It was changed, or written with another key", error); }
    }

    Aes MakeCipher()
    {
        var cipher = Aes.Create();
        cipher.Key = SHA256.HashData(PassPhrase(PrimaryKey));
        return cipher;
    }

    byte[] InitialisationVector() => MD5.HashData(PassPhrase(SecondaryKey));

    static byte[] PassPhrase(string variable) => Encoding.UTF8.GetBytes(EnvironmentSettings.Require(variable));
}

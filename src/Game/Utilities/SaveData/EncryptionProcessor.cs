using System.Security.Cryptography;
using System.Text;

namespace Lumavale.Utilities;

/// <summary>
/// Keeps a profile from being read by others: AES-256 in CBC mode. The pass phrases come from the deployment, see <see cref="EnvironmentSettings"/>;
/// files written with others can't be read. The first block of the chain is the same for all files, as those that players already have require.
/// </summary>
public sealed class EncryptionProcessor : DataProcessorBase
{
    /// <summary>The variable that holds the pass phrase of the key.</summary>
    public string PrimaryKey { get; set; } = "SaveDataPrimaryKey";

    /// <summary>The variable that holds the pass phrase of the first block.</summary>
    public string SecondaryKey { get; set; } = "SaveDataSecondaryKey";

    /// <summary>How the last block is filled up.</summary>
    public PaddingMode PaddingMode { get; set; } = PaddingMode.PKCS7;

    public override byte[] SaveData(byte[] data)
    {
        using var cipher = MakeCipher();
        return cipher.EncryptCbc(data, FirstBlock(), PaddingMode);
    }

    public override byte[] LoadData(byte[] data)
    {
        using var cipher = MakeCipher();
        try { return cipher.DecryptCbc(data, FirstBlock(), PaddingMode); }
        catch (CryptographicException error) { throw new InvalidDataException("It was changed, or written with another key", error); }
    }

    Aes MakeCipher()
    {
        var cipher = Aes.Create();
        cipher.Key = SHA256.HashData(PassPhrase(PrimaryKey));
        return cipher;
    }

    byte[] FirstBlock() => MD5.HashData(PassPhrase(SecondaryKey));

    static byte[] PassPhrase(string variable) => Encoding.UTF8.GetBytes(EnvironmentSettings.Require(variable));
}

using System.Security.Cryptography;
using System.Text;

namespace Lumavale.Outside.Embedded;

/// <summary>The backend as one request sees it. All that the request changes is stored together, or not at all.</summary>
/// <param name="DeviceLogin">The login of the machine that the backend runs on.</param>
sealed record Transaction(Database Database, Title Title, DateTime Now, int Seed, string Folder, string DeviceLogin)
{
    public Players Players => new(this);

    public Sessions Sessions => new(Database, Now);

    /// <summary>An id that looks random and is always the same for the same words.</summary>
    public static string IdOf(string words) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(words)), 0, 8);
}

using System.Net;
using System.Security.Cryptography;
using System.Text;
using Lumavale.Outside.PlayFab;

namespace Lumavale.Outside.Embedded;

/// <summary>Tickets and entity tokens. They are random even when a run is repeated, and only their hashes are stored.</summary>
sealed class Sessions(Database database, DateTime now)
{
    /// <summary>The two kinds. Each is also the name of the header that carries it.</summary>
    public const string Ticket = "X-Authorization", EntityToken = "X-EntityToken";

    static readonly TimeSpan lifetime = TimeSpan.FromHours(24);

    /// <summary>Time after its expiry for which a session is still accepted, because the client's clock may be a little slow.</summary>
    static readonly TimeSpan grace = TimeSpan.FromMinutes(10);

    /// <summary>When a session that begins now expires.</summary>
    public DateTime Expiry => now + lifetime;

    public static string NewSecret() => RandomNumberGenerator.GetHexString(48);

    public static string Hash(string secret) => Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(secret)));

    public string Issue(string kind, string player)
    {
        string secret = NewSecret();
        database.Run("DELETE FROM sessions WHERE expires < $1", (now - grace).Ticks);
        database.Run("INSERT INTO sessions VALUES ($1, $2, $3, $4)", Hash(secret), kind, player, Expiry.Ticks);
        return secret;
    }

    public string OwnerOf(string kind, string secret)
    {
        var found = database.Rows(
            row => (row.GetString(0), row.GetInt64(1)), "SELECT player, expires FROM sessions WHERE hash = $1 AND kind = $2", Hash(secret), kind);
        if (found is not [var (player, expires)]) throw new Refusal(PlayFabErrorCode.NotAuthenticated, $"{kind} names no session", HttpStatusCode.Unauthorized);
        if (expires < (now - grace).Ticks) throw new Refusal(PlayFabErrorCode.EntityTokenExpired, "The session has expired", HttpStatusCode.Unauthorized);
        return player;
    }
}

using System.Security.Cryptography;
using System.Text;

namespace Lumavale.Outside.Social;

/// <summary>Accounts on this machine, which need only a name. Upper and lower case make no difference. Only the embedded backend accepts their tokens.</summary>
/// <param name="askForName">Shows the dialog; null or blank when the player closes it.</param>
public sealed class LocalSocialSignIn(Func<Task<string?>> askForName) : ISocialSignIn
{
    public const int LongestName = 25;

    const float TimeoutSeconds = 10;

    const string NameKey = "Social.Name", TokenPrefix = "local.";

    public SocialToken? Token => Name == "" ? null : TokenOf(Name);

    static string Name => Preferences.GetString(NameKey);

    public static SocialToken TokenOf(string name)
    {
        string account = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(name.ToUpperInvariant())), 0, 8);
        return new SocialToken(TokenPrefix + account, account);
    }

    /// <summary>Tells nobody, but takes as long as any other call.</summary>
    public Task Activate(string? analyticsUserId) => OutsideWorld.Reach("Social.Activate");

    public async Task<SocialLogin> LogIn(params string[] permissions)
    {
        string name = (await askForName() ?? "").Trim();
        if (name.Length > LongestName) name = name[..(char.IsHighSurrogate(name[LongestName - 1]) ? LongestName - 1 : LongestName)];
        if (name == "") return new SocialLogin(null, Cancelled: true);
        var login = await OutsideWorld.Call(
            "Social.LogIn", () => Task.FromResult(new SocialLogin(TokenOf(name))),
            fault => new SocialLogin(null, Error: fault.ToString(), ErrorLookup: "The network can't be reached"), TimeoutSeconds);
        if (login.Token != null) Remember(name);
        return login;
    }

    public void LogOut() => Remember("");

    public Task<SocialAnswer> Get(string query) =>
        OutsideWorld.Call("Social.Get", () => Task.FromResult(Answer(query)), fault => new SocialAnswer(null, fault.ToString()));

    /// <summary>The id of the token's account; null when it isn't a token of a local account.</summary>
    internal static string? AccountOf(string token)
    {
        if (!token.StartsWith(TokenPrefix, StringComparison.Ordinal)) return null;
        string account = token[TokenPrefix.Length..];
        return account.Length == 16 && account.All(char.IsAsciiHexDigitUpper) ? account : null;
    }

    SocialAnswer Answer(string query) =>
        Token is not { } token ? new SocialAnswer(null, "Nobody is signed in")
        : query.Split('?')[0] != "me" ? new SocialAnswer(null, "A local account knows only itself")
        : new SocialAnswer(new JsonObject { ["id"] = token.UserId, ["name"] = Name }.ToJsonString());

    static void Remember(string name)
    {
        if (name == "") Preferences.Delete(NameKey);
        else Preferences.Set(NameKey, name);
        Preferences.Save();
    }
}

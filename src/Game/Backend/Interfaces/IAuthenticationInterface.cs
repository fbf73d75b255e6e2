using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

/// <summary>Logins, and the links between a player and social accounts. A refusal is a <see cref="PlayFabAPIException"/>.</summary>
public interface IAuthenticationInterface
{
    bool IsLoggedIn { get; }

    /// <summary>An error without a login.</summary>
    IUser ActiveUser { get; }

    /// <summary>What came with the last login, as it was then.</summary>
    PlayerCombinedInfo? LoginResultInfo { get; }

    /// <summary>Signs in by device or, with <paramref name="useCustomId"/>, by the id. Who is signed in stays so unless it is forced.</summary>
    Task<IUser> LoginAnonymous(string userId, bool forceReLogin = false, bool useCustomId = false);

    Task<IUser> LoginFacebook(string accessToken, bool createNewAccount);

    Task<AccountLinkResult> LinkFacebookAccount(string accessToken);

    Task<IUser> LoginApple(string identityToken, bool createNewAccount);

    Task<AccountLinkResult> LinkAppleAccount(string identityToken);

    /// <summary>The id of the player to whom a social account leads; none when it has none yet. Who is signed in stays.</summary>
    Task<string?> FindPlayer(IUser.LoginTypes network, string token);

    Task RegisterPushNotifcations(string deviceToken);

    /// <summary>The login counts as expired, and is renewed.</summary>
    void ForceLoginTokenExpiry();
}

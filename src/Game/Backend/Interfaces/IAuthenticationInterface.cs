using Lumavale.Outside.PlayFab;

namespace Lumavale.Backend;

/// <summary>Logins, and the links between a player and social accounts. A refused call throws a <see cref="PlayFabAPIException"/>.</summary>
public interface IAuthenticationInterface
{
    bool IsLoggedIn { get; }

    /// <summary>Throws while nobody is logged in.</summary>
    IUser ActiveUser { get; }

    /// <summary>The data that came with the last login, as it was then.</summary>
    PlayerCombinedInfo? LoginResultInfo { get; }

    /// <summary>Signs in with the device's login or, with <paramref name="useCustomId"/>, with the id. When somebody is signed in, nothing happens unless it is forced.</summary>
    Task<IUser> LoginAnonymous(string userId, bool forceReLogin = false, bool useCustomId = false);

    Task<IUser> LoginFacebook(string accessToken, bool createNewAccount);

    Task<AccountLinkResult> LinkFacebookAccount(string accessToken);

    Task<IUser> LoginApple(string identityToken, bool createNewAccount);

    Task<AccountLinkResult> LinkAppleAccount(string identityToken);

    /// <summary>The id of the player who owns a social account; null when nobody does. The signed-in player stays signed in.</summary>
    Task<string?> FindPlayer(IUser.LoginTypes network, string token);

    Task RegisterPushNotifcations(string deviceToken);

    /// <summary>Lets the login count as expired, so that it is renewed.</summary>
    void ForceLoginTokenExpiry();
}

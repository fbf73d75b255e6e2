namespace Lumavale.Outside.Social;

/// <summary>A social network's sign-in. Every task ends on the main thread in a later frame, and none throws because of a bad connection.</summary>
public interface ISocialSignIn
{
    /// <summary>Null while nobody is signed in. A sign-in lasts from one start to the next.</summary>
    SocialToken? Token { get; }

    /// <summary>Tells the network that the game has started, and under which id analytics knows the player.</summary>
    Task Activate(string? analyticsUserId);

    /// <summary>Asks the player to sign in.</summary>
    Task<SocialLogin> LogIn(params string[] permissions);

    void LogOut();

    /// <summary>Asks the network about the account, for example "me?fields=name,email".</summary>
    Task<SocialAnswer> Get(string query);
}

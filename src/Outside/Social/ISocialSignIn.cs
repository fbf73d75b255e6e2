namespace Lumavale.Outside.Social;

/// <summary>A social network's sign-in. Whatever is awaited always answers, on the main thread in a later frame, and never throws for a bad line.</summary>
public interface ISocialSignIn
{
    /// <summary>None while nobody is signed in. A sign-in lasts from one start to the next.</summary>
    SocialToken? Token { get; }

    /// <summary>Tells the network that the game has started, and under which id analytics knows the player.</summary>
    Task Activate(string? analyticsUserId);

    /// <summary>Asks the player.</summary>
    Task<SocialLogin> LogIn(params string[] permissions);

    void LogOut();

    /// <summary>Asks about the account: "me?fields=name,email".</summary>
    Task<SocialAnswer> Get(string query);
}

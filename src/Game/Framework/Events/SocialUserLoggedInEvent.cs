namespace Lumavale.Framework;

/// <summary>The player signed in to a social account, linked one, or signed out of them.</summary>
public readonly record struct SocialUserLoggedInEvent(string accountType, bool newLink);

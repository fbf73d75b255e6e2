namespace Lumavale.Framework;

/// <summary>The player signed in to a social account, linked one, or signed out of them; then the account type is "None".</summary>
public readonly record struct SocialUserLoggedInEvent(string accountType, bool newLink);

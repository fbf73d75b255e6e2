namespace Lumavale.Outside.Social;

/// <summary>Proves to the backend whose account is signed in. It isn't a record, because a record's text would show the token in a log.</summary>
public sealed class SocialToken(string text, string userId)
{
    public string Text => text;
    public string UserId => userId;
}

namespace Lumavale.Outside.Social;

/// <summary>Proves to the backend whose account is signed in. No record, whose text would show it in a log.</summary>
public sealed class SocialToken(string text, string userId)
{
    public string Text => text;
    public string UserId => userId;
}

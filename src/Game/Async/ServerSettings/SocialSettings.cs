namespace Lumavale.Async;

/// <summary>A part of the server's document that the game doesn't use.</summary>
public sealed class SocialSettings
{
    public bool FacebookLoginEnabled;
    public bool AppleLoginEnabled;
    public bool MailboxEnabled;
}

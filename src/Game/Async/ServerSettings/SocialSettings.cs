namespace Lumavale.Async;

public sealed class SocialSettings
{
    public bool FacebookLoginEnabled;
    public bool AppleLoginEnabled;
    public bool MailboxEnabled;
}

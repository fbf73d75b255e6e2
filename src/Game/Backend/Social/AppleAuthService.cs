namespace Lumavale.Backend;

/// <summary>The sign-in with Apple. No platform of the game offers it, so it always declines.</summary>
[NotPatchable]
public sealed class AppleAuthService : IService
{
    const string TokenKey = "_appleIdentityToken";

    public string? IdentityToken { get; private set; }
    public string? UserId { get; private set; }
    public string? UserEmail { get; private set; }

    public bool LoggedIn => !IdentityToken.IsNullOrEmpty();

    /// <summary>Always false, so screens leave out the button.</summary>
    public bool AppleAuthAvailable => false;

    public string? CachedIdentityToken
    {
        get => Preferences.Has(TokenKey) ? Preferences.GetString(TokenKey) : null;
        set
        {
            if (value == null) Preferences.Delete(TokenKey);
            else Preferences.Set(TokenKey, value);
            Preferences.Save();
        }
    }

    public Task<bool> SignInWithApple(bool useCacheIfPresent) => Task.FromResult(false);

    public Task<bool> QuickSignInWithApple() => SignInWithApple(useCacheIfPresent: false);
}

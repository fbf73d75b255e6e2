using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>Hides itself where the platform has no sign-in with Apple.</summary>
public sealed class UI_AppleLoginButton : UI_SocialLoginButton
{
    protected override LocID Label => Server.AppleLinkedAccountLoggedIn ? new LocID("Account_SignOut") : new LocID("Account_SignInApple");

    public Task UI_LoginWithApple() => Server.AutoLoginToApple ? SignOut(Server.LogOutOfSocialAccounts) : SignIn(
        Server.LoginAndLinkWithApple, success => $"Login and link apple result: {success}, is logged in: {Server.AppleLinkedAccountLoggedIn}");

    protected override void Refresh()
    {
        if (Service.Get<AppleAuthService>().AppleAuthAvailable) base.Refresh();
        else Object.SetActive(false);
    }
}

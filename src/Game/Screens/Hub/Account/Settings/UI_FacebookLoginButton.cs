using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

public sealed class UI_FacebookLoginButton : UI_SocialLoginButton
{
    /// <summary>True for a button that never offers to sign out.</summary>
    public bool alwaysShowLogIn;

    public bool LoggedInAndLinked => Network.IsLoggedIn && Server.FacebookLinkedAccountLoggedIn;

    protected override LocID Label => SignsOut ? new LocID("Account_SignOut") : new LocID("Account_SignIn");

    static FacebookService Network => Service.Get<FacebookService>();

    bool SignsOut => LoggedInAndLinked && !alwaysShowLogIn;

    public Task UI_LoginWithFacebook() => SignsOut ? SignOut(Network.LogoutOfFacebook) : SignIn(
        Server.LoginAndLinkWithFacebook,
        success => $"Login and link facebook result: {success}, is logged in: {Network.IsLoggedIn}, is linked: {Server.FacebookLinkedAccountLoggedIn}");
}

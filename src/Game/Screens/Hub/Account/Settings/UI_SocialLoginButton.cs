using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>Signs in to one network, or out of it. It takes no second press while it works, and after a failed sign-out none until it is shown again.</summary>
public abstract class UI_SocialLoginButton : Component
{
    /// <summary>A level that began meanwhile would end as another player's.</summary>
    const AsyncCall.LoadingScreenType Blocker = AsyncCall.LoadingScreenType.PurchaseBlocker;

    public required UIButton button;
    public required UILocLabelTextMesh buttonLabel;

    /// <summary>After each sign-in or sign-out that has worked.</summary>
    public event Action? OnAccountLogin;

    protected static ServerService Server => Service.Get<ServerService>();

    protected abstract LocID Label { get; }

    protected override void OnEnable() => Refresh();

    protected virtual void Refresh()
    {
        button.Interactable = true;
        buttonLabel.Set(Label);
    }

    /// <param name="signIn">False when the player has thought better of it.</param>
    protected async Task SignIn(Func<Task<bool>> signIn, Func<bool, string> report)
    {
        button.Interactable = false;
        bool success = (await AsyncCall.Try(signIn(), loadingScreenType: Blocker, rethrowException: false)).Result;
        EngineLog.Info(report(success));
        Refresh();
        if (success) OnAccountLogin?.Invoke();
    }

    /// <summary>After a failure the button stays off until the settings are opened again.</summary>
    protected async Task SignOut(Func<Task> signOut)
    {
        button.Interactable = false;
        if (!(await AsyncCall.Try(signOut(), loadingScreenType: Blocker, rethrowException: false)).Successful) return;
        Refresh();
        OnAccountLogin?.Invoke();
    }
}

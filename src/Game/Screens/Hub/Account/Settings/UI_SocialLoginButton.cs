using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>A button that signs in to one social network, or out of it. It takes no press while it works.</summary>
public abstract class UI_SocialLoginButton : Component
{
    /// <summary>Blocks the screen: a level that began during a sign-in would be saved for another player.</summary>
    const AsyncCall.LoadingScreenType Blocker = AsyncCall.LoadingScreenType.PurchaseBlocker;

    public required UIButton button;
    public required UILocLabelTextMesh buttonLabel;

    /// <summary>Raised after each successful sign-in or sign-out.</summary>
    public event Action? OnAccountLogin;

    protected static ServerService Server => Service.Get<ServerService>();

    protected abstract LocID Label { get; }

    protected override void OnEnable() => Refresh();

    protected virtual void Refresh()
    {
        button.Interactable = true;
        buttonLabel.Set(Label);
    }

    /// <param name="signIn">Returns false when the player has cancelled.</param>
    protected async Task SignIn(Func<Task<bool>> signIn, Func<bool, string> report)
    {
        button.Interactable = false;
        var outcome = await AsyncCall.Try(signIn(), loadingScreenType: Blocker, rethrowException: false);
        bool success = outcome.Result;
        EngineLog.Info(report(success));
        Refresh();
        if (success) OnAccountLogin?.Invoke();
    }

    /// <summary>After a failure the button stays off until the settings are opened again.</summary>
    protected async Task SignOut(Func<Task> signOut)
    {
        button.Interactable = false;
        var outcome = await AsyncCall.Try(signOut(), loadingScreenType: Blocker, rethrowException: false);
        if (!outcome.Successful) return;
        Refresh();
        OnAccountLogin?.Invoke();
    }
}

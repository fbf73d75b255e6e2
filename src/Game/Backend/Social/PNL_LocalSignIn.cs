namespace Lumavale.Backend;

/// <summary>Signs in to an account on this machine, for which a name is enough. It opens at once, above the popup or the blocker of whoever waits for it.</summary>
public sealed class PNL_LocalSignIn : UIPanel
{
    public static readonly PanelID Id = "LocalSignIn";

    string? givenName;

    public required UIInput NameField { get; set; }
    public required UIButton SignInButton { get; set; }

    /// <summary>Nothing when the player closes the dialog.</summary>
    public static async Task<string?> AskForName()
    {
        // A remembered sign-in may have to ask before there is any panel.
        var panel = (PNL_LocalSignIn)(await ServiceProvider.OnInitialisedAsync<IUIPanelService>()).Show(Id);
        await panel.WaitClosed();
        return panel.givenName;
    }

    public void UI_SignIn()
    {
        givenName = NameField.Text;
        UI_ClosePopup_Confirm();
    }

    public void UI_NameChanged() => SignInButton.Interactable = !string.IsNullOrWhiteSpace(NameField.Text);

    protected override void OnTurnOn()
    {
        (givenName, NameField.Text) = (null, "");
        UI_NameChanged();
    }

    protected override void OnShown() => NameField.Focus();
}

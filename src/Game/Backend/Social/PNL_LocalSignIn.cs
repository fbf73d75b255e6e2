namespace Lumavale.Backend;

/// <summary>Asks for the name of an account on this machine. It opens at once, above the popup or blocker of the screen that waits for it.</summary>
public sealed class PNL_LocalSignIn : UIPanel
{
    public static readonly PanelID Id = "LocalSignIn";

    string? givenName;

    public required UIInput NameField { get; set; }
    public required UIButton SignInButton { get; set; }

    /// <summary>Null when the player closes the dialog.</summary>
    public static async Task<string?> AskForName()
    {
        // At the start, a remembered sign-in may have to ask before there is any panel.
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
        givenName = null;
        NameField.Text = "";
        UI_NameChanged();
    }

    protected override void OnShown() => NameField.Focus();
}

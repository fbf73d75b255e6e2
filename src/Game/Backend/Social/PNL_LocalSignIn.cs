namespace Lumavale.Backend;

/// <summary>Signs in to an account on this machine, for which a name is enough. It lies above the blocker of whoever waits for it.</summary>
public sealed class PNL_LocalSignIn : UIPanel_Popup
{
    public static readonly PanelID Id = "LocalSignIn";

    public required UIInput NameField { get; set; }
    public required UIButton SignInButton { get; set; }

    /// <summary>Nothing when the player closes the dialog.</summary>
    public static async Task<string?> AskForName()
    {
        // A remembered sign-in may have to ask before there is any panel.
        var panel = (PNL_LocalSignIn)(await ServiceProvider.OnInitialisedAsync<IUIPanelService>()).GetPanel(Id);
        return await panel.ShowPopupAsync() == PopupResult_Confirm ? panel.NameField.Text : null;
    }

    public void UI_NameChanged() => SignInButton.Interactable = !string.IsNullOrWhiteSpace(NameField.Text);

    protected override void OnTurnOn()
    {
        NameField.Text = "";
        NameField.Focus();
        UI_NameChanged();
    }
}

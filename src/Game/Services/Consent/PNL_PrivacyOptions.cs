using Lumavale.Outside.Consent;

namespace Lumavale.Services;

/// <summary>The consent platform's form: two switches, both off until the player says otherwise, and a way to allow all at once.</summary>
[NotPatchable]
public sealed class PNL_PrivacyOptions : UIPanel
{
    public required UIToggle Statistics { get; set; }

    public required UIToggle Adverts { get; set; }

    public void UI_AllowAll()
    {
        Adverts.Value = true;
        Statistics.Value = true;
        UI_ClosePopup_Confirm();
    }

    /// <summary>Shows the form. It may be needed before there are any panels, and waits for them.</summary>
    static async Task<ConsentChoice> Ask(ConsentChoice soFar)
    {
        var panels = await ServiceProvider.OnInitialisedAsync<UIPanelService>();
        var form = (PNL_PrivacyOptions)panels.Show(new PanelID("PrivacyOptions"));
        form.Statistics.Show(soFar.Statistics);
        form.Adverts.Show(soFar.PersonalAdverts);
        await form.WaitClosed();
        return new ConsentChoice(form.Statistics.Value, form.Adverts.Value);
    }

    [BeforeFirstScene]
    static void LendToPlatform() => ConsentPlatform.Form = Ask;
}

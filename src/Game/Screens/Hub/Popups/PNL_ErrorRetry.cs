namespace Lumavale.Screens.Hub;

/// <summary>Tells what went wrong, and asks whether to try again. The buttons to give up and to apply a remedy are not always shown.</summary>
public sealed class PNL_ErrorRetry : UIPanel_Popup, IErrorRetryPopup
{
    public required UILocLabelTextMesh errorLabel;
    public required UILocLabelTextMesh buttonLabel;
    public required SceneObject cancelButton;
    public required SceneObject RemedyButton { get; set; }
    public required UILocLabelTextMesh RemedyLabel { get; set; }

    Remedy? remedy;

    protected override string ReportedScreenName => "ErrorScreen";

    public IErrorRetryPopup ToggleCancelAvailable(bool cancelAvailable)
    {
        cancelButton.SetActive(cancelAvailable);
        return this;
    }

    public IErrorRetryPopup SetButtonText(LocID text)
    {
        buttonLabel.Set(text);
        return this;
    }

    public IErrorRetryPopup OfferRemedy(Remedy? remedy)
    {
        this.remedy = remedy;
        RemedyButton.SetActive(remedy != null);
        if (remedy != null) RemedyLabel.Set(remedy.ButtonText);
        return this;
    }

    public void SetError(LocSubstring error) => errorLabel.SetSubstituteStrings(error);

    public void UI_ApplyRemedy() => remedy?.Apply();

    protected override void OnTurnOn()
    {
        // No button was pressed: this tells analytics which error is shown.
        ReportButton(errorLabel.TextMesh.Text, "Error");
        Service.TryGet<HapticService>()?.ErrorHaptic();
    }
}

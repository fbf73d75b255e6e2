namespace Lumavale.Services;

/// <summary>Says that no video can be shown now.</summary>
public sealed class PNL_NoAdsPopup : UIPanel
{
    string screenName = "", failureReason = "";

    protected override string ReportedScreenName => screenName;

    /// <summary>Both are for analytics only.</summary>
    public void Setup(string screenName, string failureReason) => (this.screenName, this.failureReason) = (screenName, failureReason);

    public void UI_ClosePopup()
    {
        ReportButton("OK_NoAds", connectedButtonId: failureReason);
        UI_ClosePopup_Confirm();
    }
}

namespace Lumavale.Screens.Hub;

/// <summary>Offers the support form after a poor rating.</summary>
public sealed class PNL_RateUsFeedback : UIPanel_HubPopup
{
    [NotPatchable]
    public void UI_AddFeedbackButtonPressed()
    {
        UIPanelService.GetPanel<PNL_Help>(UIPanelIds.Help).UI_StartTicket("Feedback");
        ReportButton("Feedback", "RateUs");
        Close();
    }

    public void UI_CloseButtonPressed()
    {
        ReportButton("Close", "RateUs");
        Close();
    }

    protected override string ReportedScreenName => "RateUsFeedbackScreen";
}

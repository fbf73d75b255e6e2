namespace Lumavale.Screens.Hub;

/// <summary>Offers the survey, and leads to its reward when the player is back.</summary>
public sealed class PNL_Survey : UIPanel_HubPopup
{
    public required ItemIcon CoinReward { get; set; }
    public required UILocLabelTextMesh rewardText;

    SurveySettings.SurveyData? data;

    SurveySettings.SurveyData Data => data ?? throw new InvalidOperationException("[PNL_Survey] SurveyData is null");

    bool IsOffered => FSM_HubWorld.InHub && FSM_HubWorld.FSM.IsInState(HubStates.SurveyOffer);

    public void SetSurveyData(SurveySettings.SurveyData surveyData) => data = surveyData;

    [NotPatchable]
    public async Task UI_OpenSurvey()
    {
        var survey = Data;
        if (!survey.OpenSurvey()) return;
        // The counter shows the reward only when it flies in.
        using var counters = PNL_Currency.HoldCounters(lives: false);
        await Task.WhenAny(survey.Visit, UIPanelService.WaitPanelDisabled(PanelId));
        if (!IsOffered) return;
        ReportButton("hub_surveyOfferAccepted");
        await AsyncCall.Behind(AsyncCall.LoadingScreenType.PurchaseBlocker, survey.Claim);
        if (await survey.Claim)
        {
            FSM_HubWorld.FSM.ChangeState(HubStates.SurveyReward, survey);
            await UIPanelService.WaitPanelDisabled(UIPanelIds.SurveyReward);
        }
        else
        {
            await AsyncCall.ShowErrorPopup(new LocID("Hub_Failed"));
            Close();
        }
    }

    public void UI_Close()
    {
        ReportButton("hub_surveyOfferDeclined");
        Close();
    }

    protected override string ReportedScreenName => "hubworld";

    protected override void OnTurnOn()
    {
        CoinReward.ShowCoins(Data.Coins, isGift: true);
        rewardText.SetSubstituteStrings(LocSubstring.Number(Data.Coins));
    }
}

using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>Tells that there are no tokens left, and offers to play a level or to buy some.</summary>
public sealed class PNL_LotteryEventOutOfCurrency : UIPanel
{
    public required UI_LotteryEventStoreItem storeItem;

    protected override string ReportedScreenName => "lotteryeventoutofcurrency";

    public void UI_Play()
    {
        UI_ClosePopup_Cancel();
        PNL_LotteryEventMain.Instance.ClosePanel(PNL_LotteryEventMain.PanelCloseReason.OutOfCurrencyPlay);
        ReportButton("lotteryeventoutofcurrency_match3", includeEventInformation: true);
        FSM_HubWorld.TryOpenPregame();
    }

    public void UI_Close()
    {
        UI_ClosePopup_Cancel();
        EventManager.Fire(LotteryEvents.EVENT_REFRESH, this);
    }

    protected override void OnInit() => storeItem.OnOfferPurchased = UI_Close;

    protected override void OnTurnOn() => PNL_LotteryEventMain.Instance.HideAllFlyouts();
}

using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The postcard that invites to the beach. The first one can only be accepted.</summary>
public sealed class PNL_LotteryEventPromo : UIPanel_Validated
{
    const string ScreenType = "lottery_promo";

    public required TimerDisplay eventTimer;
    public required UILocLabelTextMesh Words { get; set; }
    public required SceneObject closeButton;

    Action<PNL_LotteryEventMain.PanelCloseReason>? onCloseCallback;

    /// <summary>Sets a callback that is told, once, how the player left the postcard, or the board to which it has led.</summary>
    public void SetOnCloseCallback(Action<PNL_LotteryEventMain.PanelCloseReason>? callback) => onCloseCallback = callback;

    public void UI_Close()
    {
        onCloseCallback?.Invoke(PNL_LotteryEventMain.PanelCloseReason.CloseButton);
        onCloseCallback = null;
        ReportButton("lottery_promo_close", ScreenType, includeEventInformation: true);
        UI_ClosePopup_Cancel();
    }

    public Task UI_Play()
    {
        ReportButton("lottery_promo_play", ScreenType, includeEventInformation: true);
        PNL_LotteryEventMain.Instance.SetOnCloseCallback(onCloseCallback);
        onCloseCallback = null;
        return PNL_LotteryEventMain.Instance.ShowAfter(async () =>
        {
            UI_ClosePopup_Cancel();
            // The board must wait for the main menu, which clears the screen when it comes back.
            while (FSM_HubWorld.InHub && FSM_HubWorld.FSM.IsInState(HubStates.HubPopup)) await Wait.NextFrame();
        });
    }

    public void ShowExpired() => eventTimer.SetTextDirectly(new LocID("Countdown_Finished"));

    protected override void OnTurnOn()
    {
        var lottery = LotteryEventScriptable.Current;
        closeButton.SetActive(lottery.IsFTUECompleted);
        Words.Set(lottery.EventEnded ? "Lottery_LatePromo" : "Lottery_Promo");
        if (lottery.EventEnded) ShowExpired();
        else eventTimer.SetEndTime(lottery.PlayerEventData.EventEndDateTime);
        ReportButton("Open", ScreenType, includeEventInformation: true);
    }
}

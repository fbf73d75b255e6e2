using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>Says goodbye when the lottery is over.</summary>
public sealed class PNL_LotteryEventEnded : UIPanel_Validated
{
    Action<PNL_LotteryEventMain.PanelCloseReason>? onCloseCallback;

    public static void Show(Action<PNL_LotteryEventMain.PanelCloseReason>? onClose)
    {
        UIPanelService.GetPanel<PNL_LotteryEventEnded>(UIPanelIds.LotteryEventEnded).onCloseCallback = onClose;
        UIPanelService.Show(UIPanelIds.LotteryEventEnded);
    }

    public void UI_OnConfirmEventEnd()
    {
        UI_ClosePopup_Cancel();
        onCloseCallback?.Invoke(PNL_LotteryEventMain.PanelCloseReason.ConfirmEndEvent);
    }

    protected override void OnTurnOn() => ReportButton("Open", "lottery_ended", includeEventInformation: true);
}

using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>Asks before a finished board is left with tokens in the pail.</summary>
public sealed class PNL_LotteryEventLastChance : UIPanel_Validated
{
    public required UILocLabelTextMesh remainingTokens;

    static LotteryEventPlayerData Record => LotteryEventScriptable.Current.TypedPlayerEventData;

    public void UI_OnConfirmEventQuit()
    {
        Record.LotteryEventTokens = 0;
        UI_ClosePopup_Cancel(); // nobody waits for the answer
        PNL_LotteryEventMain.Instance.UI_Close();
    }

    protected override void OnTurnOn() => remainingTokens.Set("Item_Count", [LocSubstring.Number(Record.LotteryEventTokens)]);
}

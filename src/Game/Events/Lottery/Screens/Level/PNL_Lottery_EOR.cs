using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The tokens of a level that was won at the first try.</summary>
public sealed class PNL_Lottery_EOR : UIPanel_Validated
{
    public required UILocLabelTextMesh shovelAmount;

    public void UI_Continue() => UI_ClosePopup_Confirm();

    protected override void OnTurnOn()
    {
        shovelAmount.Set("Lottery_TokensAdded", [LocSubstring.Number(LotteryEventScriptable.Current.GainedPointsOnLevelWon)]);
        EventManager.Fire(this, new VersusEvent_EOR_CongratsAppear()); // only plays a sound
    }
}

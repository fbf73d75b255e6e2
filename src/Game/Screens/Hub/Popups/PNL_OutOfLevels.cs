namespace Lumavale.Screens.Hub;

/// <summary>For a player who has done all there is: more is to come.</summary>
[ForPanel(nameof(UIPanelIds.OutOfLevels))]
public sealed class PNL_OutOfLevels : UIPanel
{
    protected override string ReportedScreenName => "ComingSoon";

    [WayOn]
    public void UI_OutOfLevelsClosed()
    {
        ReportButton("PerfectButton");
        FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
    }
}

namespace Lumavale.Screens.Hub;

/// <summary>For a player who has done all there is: more is to come.</summary>
public sealed class PNL_OutOfLevels : UIPanel
{
    protected override string ReportedScreenName => "ComingSoon";

    public void UI_OutOfLevelsClosed()
    {
        ReportButton("PerfectButton");
        FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
    }
}

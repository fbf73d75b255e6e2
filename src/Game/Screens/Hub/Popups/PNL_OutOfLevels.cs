namespace Lumavale.Screens.Hub;

/// <summary>Tells a player who has finished everything that more is to come.</summary>
public sealed class PNL_OutOfLevels : UIPanel
{
    protected override string ReportedScreenName => "ComingSoon";

    public void UI_OutOfLevelsClosed()
    {
        ReportButton("PerfectButton");
        FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
    }
}

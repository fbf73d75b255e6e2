namespace Lumavale.Screens.Hub;

/// <summary>A new player's first button, over the town of the first scene. It leads to <see cref="PNL_MeetGuide"/>.</summary>
public sealed class PNL_StartScreen : UIPanel
{
    public void UI_PlayGame()
    {
        ReportButton("Play", "FTUE");
        GameFSM.FSM.ChangeState(FSM_HubWorld.FSM);
        FSM_HubWorld.FSM.ChangeState(HubStates.MeetGuide);
    }

    protected override void OnTurnOn() => ReportButton("Open", "FTUE");
}

namespace Lumavale.Screens.Hub;

/// <summary>Tells where stars come from, and offers the next level. Either button changes the hub's state, which closes the popup.</summary>
public sealed class PNL_NotEnoughStars : UIPanel_Popup
{
    public void UI_EarnStars() => FSM_HubWorld.FSM.ChangeState(HubStates.HubWorldPregame);

    public void UI_Close() => FSM_HubWorld.FSM.ReturnToPreviousState();
}

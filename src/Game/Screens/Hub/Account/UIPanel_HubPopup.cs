namespace Lumavale.Screens.Hub;

/// <summary>A panel that closes by leading back to the main menu, which puts it away.</summary>
public class UIPanel_HubPopup : UIPanel_Validated
{
    public void Close()
    {
        if (FSM_HubWorld.InHub) FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
        else UI_ClosePopup_Cancel();
    }
}

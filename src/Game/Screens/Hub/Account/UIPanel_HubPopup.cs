namespace Lumavale.Screens.Hub;

/// <summary>A panel of the hub. To close, it changes to the main menu, which hides it.</summary>
public class UIPanel_HubPopup : UIPanel_Validated
{
    public void Close()
    {
        if (FSM_HubWorld.InHub) FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
        else UI_ClosePopup_Cancel();
    }
}

using Lumavale.Backend;

namespace Lumavale.Screens.Hub;

/// <summary>After a couple's story: will the player help? The work begins with the first level or the list of tasks.</summary>
public sealed class PNL_NewCoupleStory : UIPanel
{
    public void UI_IWIllHelpYou() { }

    public void UI_IDontCare()
    {
        if (ServerService.User.CurrentWeddingId == 0) WeddingStory.GoToLevel();
        else FSM_HubWorld.FSM.ChangeState(HubStates.TaskList);
    }
}

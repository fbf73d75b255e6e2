using Lumavale.Backend;
using Lumavale.LevelFlow;

namespace Lumavale.Screens.Hub;

/// <summary>Asks after a couple's story whether the player will help. Then the first level or the list of tasks opens.</summary>
public sealed class PNL_NewCoupleStory : UIPanel
{
    public void UI_IWIllHelpYou() { }

    /// <summary>Leads on. The button to help calls this, too.</summary>
    public void UI_IDontCare()
    {
        if (ServerService.User.CurrentWeddingId == 0) FSM_Match3.StartLevel();
        else FSM_HubWorld.FSM.ChangeState(HubStates.TaskList);
    }
}

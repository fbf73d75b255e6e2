using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>A page of <see cref="PNL_DailyRush"/>.</summary>
public abstract class UI_DailyRush_Tab : Component
{
    /// <summary>End of the countdown while this page is open; null for no countdown.</summary>
    public abstract DateTime? EndTime { get; }

    protected virtual bool AllowAutoClose => true;

    protected static DailyRushEventScriptable Rush => DailyRushEventScriptable.Instance;

    /// <summary>Builds the page anew, each time it is opened.</summary>
    public abstract void SetUpTab();

    /// <summary>Called when the screen closes, whether this page is open or not.</summary>
    public virtual void Leave() { }

    /// <summary>Leads an unattended game back to the main menu.</summary>
    public void AI_AutoClose()
    {
        if (AllowAutoClose && FSM_HubWorld.InHub && FSM_HubWorld.FSM.IsInState(HubStates.DailyRush)) FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
    }
}

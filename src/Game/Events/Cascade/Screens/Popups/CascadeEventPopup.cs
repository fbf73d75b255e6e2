using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>A screen of the cascade with the time left and a button to the next level.</summary>
public abstract class CascadeEventPopup : UIPanel_Validated, IRealtimeEventPopup<CascadeEventScriptable>
{
    public required TimerDisplay eventTimer;
    public required UILocLabelTextMesh Title { get; set; }

    /// <summary>The screen's name in analytics.</summary>
    protected abstract string ScreenType { get; }

    public virtual void SetupEventPopup(CascadeEventScriptable _eventScriptable)
    {
        eventTimer.SetEndTime(_eventScriptable.PlayerEventData.EventEndDateTime, resetCompleted: true);
        Title.Set(_eventScriptable.GetCurrentEventData().eventName);
    }

    public void UI_Play()
    {
        FSM_HubWorld.TryOpenPregame();
        UI_ClosePopup_Cancel();
        ReportButton("cascade_play_button", ScreenType);
    }
}

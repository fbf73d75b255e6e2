using Lumavale.Screens.Hub;
using static Lumavale.Events.IRaceEvent;

namespace Lumavale.Events;

/// <summary>Invites to the next race, or tells that there is none.</summary>
public sealed class PNL_RaceEvent_Promo : UIPanel_Validated
{
    public required UILocLabelBase Title { get; set; }
    public required UILocLabelBase requiredPts;
    public required TimerDisplay timer;
    public SceneObject[] finishedObjects = [], startObjects = [];

    protected override string ReportedScreenName => "RacePromo";

    static RaceEventScriptable Race => RaceEventScriptable.Current;

    static bool IsOver => Race.EventState is EventStates.Finished or EventStates.ShouldEnd;

    public void UI_StartEvent()
    {
        if (IsOver) Race.TryEndEvent();
        if (Race.Data.EventIsActive)
        {
            Race.ResetEvent(start: true);
            Race.SaveEventData();
        }
        if (Race.Data.EventIsActive || Race.TryStartEvent())
        {
            Race.HandleTileSwap(); // Pieces in levels get the race's look.
            FSM_HubWorld.FSM.ChangeState(RaceEventFSMStates.Main);
        }
        else UI_CloseEvent();
        ReportButton("Start", includeEventInformation: true);
    }

    public void UI_CloseEvent()
    {
        if (IsOver) Race.TryEndEvent();
        FSM_HubWorld.FSM.ChangeState(HubStates.MainMenu);
    }

    protected override void OnTurnOn()
    {
        Race.SeenPromo();
        bool hasEnded = IsOver || Race.EventState == EventStates.Disabled;
        finishedObjects.SetActiveAll(hasEnded);
        startObjects.SetActiveAll(!hasEnded);
        // Analytics counts the opening of this screen as a button's press.
        UIButtonClickedEvent.Fire(this, "HubWorld", hasEnded ? "screen_raceEventEnded" : "screen_raceEventStart", includeEventInformation: true);

        var end =
            Race.MayStartAtOnce ? RealtimeEventService.CurrentUTCDateTimeInternal.AddHours(Race.FirstInstanceDurationHours)
            : Race.Data.EventIsActive ? Race.Data.EventEndDateTime
            : Race.GetCurrentSchedule()?.EndDate;
        if (end != null) timer.SetEndTime(end.Value, resetCompleted: true);
        Title.Set(Race.DownloadedTheme?.Title);
        requiredPts.SetSubstituteStrings(LocSubstring.Number(Race.CurrentGoal));
    }
}

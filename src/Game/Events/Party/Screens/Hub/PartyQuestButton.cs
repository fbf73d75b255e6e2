using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The gramophone on the hub: it invites, counts a competition's time down, dozes during the pause, and tells once of the win.</summary>
public sealed class PartyQuestButton : Component, IHubWidget
{
    public required TimerDisplay timer;
    /// <summary>The timer's plate. During the pause it is hidden, but the timer goes on and refreshes the button at the end.</summary>
    public required SceneObject Plate { get; set; }
    public required SceneObject cooldownObject, notificationIcon;
    /// <summary>Shown in place of this button until the player has reached the party quest.</summary>
    public UI_LockedEventButton? LockedButton { get; set; }

    bool isListening;

    public void RefreshEventState()
    {
        if (RealtimeEventService.Find<PartyQuestScriptable>() is not { } quest) return;
        if (!isListening) Listen(quest);
        var record = quest.PlayerEventData;
        var state = quest.EventState;
        LockedButton?.Setup(quest.RequiredLevel + 1, "Party_Name", quest.EventEnabled && record is { EventIsActive: false, StartedEvents: 0 });
        Object.SetActive(state switch
        {
            PartyQuestEventState.Disabled => false,
            PartyQuestEventState.InCompetition => true,
            PartyQuestEventState.Finished => quest.ShowOnHubOnceFlag,
            _ => RealtimeEventService.CurrentUTCDateTimeInternal < record.EventEndDateTime,
        });
        notificationIcon.SetActive(state == PartyQuestEventState.NotStarted);
        cooldownObject.SetActive(state == PartyQuestEventState.OnCooldown);
        Plate.SetActive(state != PartyQuestEventState.OnCooldown);
        if (state == PartyQuestEventState.InCompetition) timer.SetEndTime(quest.CompetitionEndDate);
        else if (state == PartyQuestEventState.OnCooldown) timer.SetEndTime(quest.CompetitionCooldownEndDate);
        else timer.SetTextDirectly(new LocID(state == PartyQuestEventState.Finished ? "Countdown_Finished" : "Party_Join"));
    }

    /// <summary>Refreshes the quest. Outside the idle main menu, the next visit to the hub does that.</summary>
    public void TimerExpired()
    {
        if (!FSM_HubWorld.CompletelyInMainMenu || FSM_HubWorld.IsShowingHubWorldPopups) return;
        PartyQuestScriptable.Current.RefreshEvent().Forget("Refreshing the party quest");
        RefreshEventState();
        if (FSM_PartyQuest.AwaitingAnimation) UI_OpenPartyQuest();
    }

    public void UI_OpenPartyQuest()
    {
        if (!FSM_HubWorld.CompletelyInMainMenu) return;
        UIButtonClickedEvent.Fire(this, FSM_HubWorld.MainMenuPanel.GetHubVariantName(), "hub_partyquest");
        FSM_PartyQuest.Enter();
    }

    void Listen(PartyQuestScriptable quest)
    {
        isListening = true;
        quest.OnCompetitionStatusChanged += RefreshEventState;
        // The hub refreshes its buttons several times in one visit, so the win counts as shown only when the visit has come to rest.
        FSM_HubWorld.onEnteredHubWorldFully += () => quest.ShowOnHubOnceFlag &= quest.EventState != PartyQuestEventState.Finished;
    }
}

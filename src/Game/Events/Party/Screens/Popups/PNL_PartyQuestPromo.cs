using Lumavale.Screens.Hub;

namespace Lumavale.Events;

/// <summary>The invitation to the lake; or why there is none now: the pause after a loss, or the prize that is won already.</summary>
public sealed class PNL_PartyQuestPromo : UIPanel_Validated
{
    public required UILocLabelTextMesh Words { get; set; }
    public required UILocLabelTextMesh PrizeLabel { get; set; }
    public required TimerDisplay Timer { get; set; }
    public required SceneObject joinButtonContainer;
    public required SceneObject ContinueButton { get; set; }

    static PartyQuestScriptable Quest => PartyQuestScriptable.Current;

    public void UI_Play()
    {
        if (!FSM_PartyQuest.FSM.IsInState(FSM_PartyQuest.Promo)) return;
        Quest.StartCompetition();
        FSM_PartyQuest.FSM.ChangeState(FSM_PartyQuest.Start);
    }

    public void UI_Close() => FSM_PartyQuest.Leave();

    /// <summary>The end of the pause brings the invitation; the end of the event leads home.</summary>
    public void OnTimerExpired()
    {
        if (Quest.PlayerEventData.EventEndDateTime > RealtimeEventService.CurrentUTCDateTimeInternal) SetState(Quest.EventState);
        else UI_Close();
    }

    protected override void OnTurnOn() => SetState(Quest.EventState);

    void SetState(PartyQuestEventState state)
    {
        bool canJoin = state == PartyQuestEventState.NotStarted;
        bool isPause = state == PartyQuestEventState.OnCooldown;
        PrizeLabel.SetNumber(Quest.GrandPrizeCoins);
        LocID text =
            canJoin ? "Party_Promo"
            : isPause ? "Party_Cooldown"
            : "Party_Finished";
        Words.Set(text, [LocSubstring.Number(Quest.StageCount)]);
        joinButtonContainer.SetActive(canJoin);
        ContinueButton.SetActive(!canJoin);
        Timer.Object.SetActive(canJoin || isPause);
        if (canJoin || isPause) Timer.SetEndTime(canJoin ? Quest.PlayerEventData.EventEndDateTime : Quest.CompetitionCooldownEndDate, resetCompleted: true);
    }
}

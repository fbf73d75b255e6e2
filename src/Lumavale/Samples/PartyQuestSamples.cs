using Lumavale.Events;
using Lumavale.UI;

namespace Lumavale.Samples;

/// <summary>The party quest's screens fill themselves from its record: each sample writes one.</summary>
static class PartyQuestSamples
{
    static PartyQuestScriptable Quest => PartyQuestScriptable.Current;

    [Sample("PartyQuestPromo")]
    static void Invitation(UIPanel promo) => Open();

    [Sample("PartyQuestPromo")]
    static void Pause(UIPanel promo)
    {
        Open();
        Quest.StartCompetition();
        Quest.LoseStage(previousStage: 0, fakeLoss: false);
        FSM_PartyQuest.TakeResult();
    }

    [Sample("PartyQuestPromo")]
    static void Won(UIPanel promo) => Open().ClaimedReward = true;

    [Sample("PartyQuestStartPopup")]
    static void Arrival(UIPanel start) => Compete(stage: 0, players: 100);

    [Sample("PartyQuestContest")]
    static void AtTheStart(UIPanel contest) => Compete(stage: 0, players: 100);

    [Sample("PartyQuestContest")]
    static void OnTheWay(UIPanel contest) => Compete(stage: 2, players: 64);

    [Sample("PartyQuestContest")]
    static void BeforeTheLast(UIPanel contest) => Compete(stage: 6, players: 17);

    [Sample("PartyQuestContest")]
    static void Prize(PNL_PartyQuestContest contest)
    {
        Compete(stage: 2, players: 64);
        contest.OnPopupShown(_ => contest.tooltipCoordinator.UI_OpenTooltip(contest.tooltipCoordinator.Buttons.Length - 1));
    }

    [Sample("PartyQuestRewardPopup")]
    static void Alone(PNL_PartyQuestReward reward) => Win(reward, players: 1);

    [Sample("PartyQuestRewardPopup")]
    static void WithOne(PNL_PartyQuestReward reward) => Win(reward, players: 2);

    [Sample("PartyQuestRewardPopup")]
    static void Shared(PNL_PartyQuestReward reward) => Win(reward, players: 9);

    static void Win(PNL_PartyQuestReward reward, int players)
    {
        Compete(stage: 0, players: 100);
        reward.InitialiseValues(players, 10_000 / players);
    }

    static PartyQuestPlayerData Open()
    {
        var record = Quest.TypedPlayerEventData;
        record.EventIsActive = true;
        record.CompetitionActive = false;
        record.ClaimedReward = false;
        record.EventEndDate = EventDates.Write(RealtimeEventService.CurrentUTCDateTimeInternal.AddHours(14));
        Quest.EventEnabled = true;
        Quest.EnableAutomaticSaving = false; // LoseStage saves all the same
        Quest.TutorialSeen = true;
        Quest.EndCooldown();
        return record;
    }

    static void Compete(int stage, int players)
    {
        var record = Open();
        Quest.StartCompetition();
        record.Stage = stage;
        record.CompetitionRemainingPlayers = players;
        UIPanel.UIPanelService.Show(PartyQuestEnvironment.Id);
    }
}

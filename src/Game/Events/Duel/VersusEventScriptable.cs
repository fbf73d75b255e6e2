using Lumavale.Backend;
using Lumavale.Screens.Hub;
using static Lumavale.Events.IVersusEvent;

namespace Lumavale.Events;

/// <summary>
/// The duel: for some minutes every won level brings points against a simulated opponent, and a player who isn't behind at the end gets the prize.
/// After a pause the next duel may start. An instance ends only between two duels.
/// </summary>
public sealed partial class VersusEventScriptable
    : ContestEvent<VersusEventData, VersusEventSchedule, VersusEventThemeInfo>, IRefreshableRealtimeEvent, IVersusEvent
{
    const int AssumedLevelsPerDay = 6, SecondsToFindOpponent = 10, MinutesOfWarning = 5;

    /// <summary>Players with at least <see cref="SegmentStartLevel"/> levels a day have duels of <see cref="CompetitionDuration"/> minutes.</summary>
    public sealed class SegmentInfo
    {
        public int SegmentStartLevel, CompetitionDuration;
    }

    public SegmentInfo[] segmentInfos = [];
    public int cooldownMinutes = 30;
    public VersusEventAIBehaviour aiBehaviour = new();
    public RewardData reward = new();

    /// <summary>True when lives are unlimited while a duel lasts.</summary>
    public bool grantStartReward = true;

    int lastHubVisit = -1;
    bool seenVersusClaim;

    /// <summary>The one duel of the game, for its screens.</summary>
    public static VersusEventScriptable Current => RealtimeEventService.Find<VersusEventScriptable>()!;

    public VersusEventData Data => TypedPlayerEventData;

    public SegmentInfo CurrentSegmentInfo
    {
        get
        {
            float average =
                IsDuelOpen ? Data.AverageLevelsPerDay
                : Data.StartedEvents == 0 ? AssumedLevelsPerDay
                : CoreData.AvgLevels;
            return segmentInfos.Where(segment => segment.SegmentStartLevel <= average).MaxBy(segment => segment.SegmentStartLevel) ?? segmentInfos[0];
        }
    }

    /// <summary>Decides who the opponent is. It is the same on every device for one player and duel. The factors are arbitrary.</summary>
    public int FakePlayerSeed =>
        Data.EventRepeatID * 678478 + Data.StartedCompetitions * 2343727 + HashOf(PlayFabAuthenticationAdapter.PlayerMasterID) + 34128736;

    public int AIScore => aiBehaviour.CalculateBotScore(CurrentCompetitionTimeMinutes);

    /// <summary>The opponent's score when the duel or a level began, or the screen was last shown.</summary>
    public int LastAIScore { get; private set; }

    public bool IsAIWinning => Data.VersusPoints < AIScore;

    public float CurrentCompetitionTimeMinutes =>
        Data.HasStartedCompetition ? (float)Math.Min((Now - CompetitionStart).TotalMinutes, CurrentSegmentInfo.CompetitionDuration) : 0;

    public TimeSpan CurrentCompetitionTimeRemaining => CompetitionEnd - Now;

    public bool IsCompetitionOver => Now >= CompetitionEnd;

    /// <summary>A pause that seems longer than it can be was begun by a wrong clock, and doesn't count.</summary>
    public bool IsOnCooldown => Data.CooldownTimestamp != 0 && CooldownTimeRemaining is { Ticks: > 0 } left && left <= TimeSpan.FromMinutes(cooldownMinutes);

    public TimeSpan CooldownTimeRemaining => new DateTime(Data.CooldownTimestamp).AddMinutes(cooldownMinutes) - Now;

    public EventStates EventState
    {
        get
        {
            if (!EventEnabled) return EventStates.Disabled;
            if (!Data.EventIsActive) return CanStartEvent() ? EventStates.CanStart : EventStates.Disabled;
            if (Data.HasStartedCompetition)
            {
                if (!IsCompetitionOver) return EventStates.Active;
                return IsAIWinning ? EventStates.Lost : EventStates.Claim;
            }
            if (MinutesLeft < minutesBeforeEndStart) return EventStates.ShouldEnd;
            return IsOnCooldown ? EventStates.Cooldown : EventStates.CanStart;
        }
    }

    protected override string ResponseKey => "VersusEventData";

    protected override bool OwesPlayer => base.OwesPlayer || Data.HasStartedCompetition;

    bool IsDuelOpen => Data is { EventIsActive: true, HasStartedCompetition: true };

    DateTime CompetitionStart => new(Data.CompetitionTimestamp, DateTimeKind.Utc);

    DateTime CompetitionEnd => CompetitionStart.AddMinutes(CurrentSegmentInfo.CompetitionDuration);

    // ---- Starting and ending ----

    public override void InitializeEvent()
    {
        base.InitializeEvent();
        InitializeAIBehaviour();
        seenVersusClaim = false;
        lastHubVisit = -1;
        ResetCachedAIScore();
        CacheScores(useLastScore: false);
    }

    /// <summary>No duel starts while the party quest still introduces itself.</summary>
    public override bool CanStartEvent()
    {
        if (!IsUnlocked || RealtimeEventService.Find<PartyQuestScriptable>() is { HasIncompleteFTUE: true }) return false;
        // With CanStartFirstInstanceImmediately, only the first instance needs time left in its schedule.
        bool needsNoTimeLeft = CanStartFirstInstanceImmediately && Data.StartedEvents != 0;
        return (needsNoTimeLeft || HasScheduleWithTimeLeft) && base.CanStartEvent();
    }

    public void ResetEvent(bool start, bool startCooldown)
    {
        if (startCooldown) Data.CooldownTimestamp = CompetitionEnd.Ticks;
        Data.HasStartedCompetition = start;
        Data.VersusPoints = 0;
        Data.CompetitionLevelsCompleted = 0;
        seenVersusClaim = false;
        if (!start) return;
        bool isFirstDuelEver = Data is { StartedEvents: 1, StartedCompetitions: 0 };
        Data.AverageLevelsPerDay = isFirstDuelEver ? AssumedLevelsPerDay : (int)CoreData.AvgLevels;
        Data.StartedCompetitions++;
        Data.CompetitionTimestamp = Now.AddSeconds(SecondsToFindOpponent).Ticks;
        InitializeAIBehaviour();
        ResetCachedAIScore();
    }

    public void NextCompetition(bool start) => WithOneSave(() =>
    {
        TryEndEvent();
        if (!Data.EventIsActive) return;
        ResetEvent(start, startCooldown: false);
        AutomaticSaveEventData();
    });

    /// <summary>Tells the backend of the duel that has just been set up; it stores the record and grants the lives.</summary>
    public async Task StartVersusEvent()
    {
        var response = await Send(new VersusEventStart.Request
        {
            eventMinutes = CurrentSegmentInfo.CompetitionDuration,
            grantReward = grantStartReward,
            PlrData = PlrData,
            VersusEventDataKey = DataKey,
        });
        if (!grantStartReward) return;
        if (response == null) EngineLog.Error("No reward structure!");
        else RecordGain("versusEventStartReward", analytics => analytics.ProductFromServerResponse(response));
    }

    /// <summary>Closes a won duel and asks the backend for its prize. When that fails, the duel is open again.</summary>
    public async Task ClaimVersusRewards()
    {
        await Claim(() =>
        {
            int opponent = AIScore;
            ResetEvent(start: false, startCooldown: true);
            if (EventState == EventStates.ShouldEnd) TryEndEvent(save: false);
            return new VersusEventClaim.Request { Rewards = reward, PlrData = PlrData, VersusEventDataKey = DataKey, fakePlayerPoints = opponent };
        });
        RecordGain("versusEventReward", analytics => analytics.ProductFromRewardData(reward.Rewards));
    }

    /// <summary>For developers: sets up the record as at the start of an instance.</summary>
    public void InternalSetNewEventData(VersusEventSchedule schedule) => SetNewEventData(schedule);

    public void InitializeAIBehaviour() => aiBehaviour.SetUp(Data.AverageLevelsPerDay, (uint)FakePlayerSeed, CurrentSegmentInfo.CompetitionDuration);

    public void ResetCachedAIScore() => LastAIScore = AIScore;

    protected override void SetNewEventData(VersusEventSchedule schedule)
    {
        base.SetNewEventData(schedule);
        Data.StartedCompetitions = 0;
        ResetEvent(start: true, startCooldown: false);
    }

    // ---- In the hub ----

    public void SeenClaim() => seenVersusClaim = true;

    /// <summary>Keeps the screen from inviting to a duel by itself again before the next level.</summary>
    public void TriggerHubVisit() => lastHubVisit = FSM_HubWorld.MainMenuPanel.HubVisitCounter;

    /// <summary>Saves the record as <see cref="EnableAutomaticSaving"/> says; it isn't queued.</summary>
    public void TriggerSaveQueue() => AutomaticSaveEventData();

    public Task<bool> RefreshEvent() => Task.FromResult(false);

    public Task<bool> RefreshEventLate() => Task.FromResult(!WaitsForTheme() && WantsScreen() && ContestStates.Request(this, VersusEventFSMStates.Main));

    public override IEnumerable<EventReminder> Reminders()
    {
        if (EventState == EventStates.Cooldown) return [new("versusevent_cooldownover", Now + CooldownTimeRemaining, "Notification_DuelReady")];
        if (EventState != EventStates.Active)
            return IsUnlocked && EventState == EventStates.Disabled ? StartingSoon("versusevent_startingsoon", "Notification_DuelBegins") : [];
        var ending = new EventReminder("versusevent_duelendingsoon", CompetitionEnd.AddMinutes(-MinutesOfWarning), "Notification_DuelEnds");
        return !IsAIWinning && aiBehaviour.CalculateBotScoreTimeOffset(Data.VersusPoints, out float minutes)
            ? [ending, new("versusevent_overtaken", CompetitionStart.AddMinutes(minutes), "Notification_DuelOvertaken")]
            : [ending];
    }

    bool WantsScreen()
    {
        switch (EventState)
        {
            case EventStates.CanStart when lastHubVisit != FSM_HubWorld.MainMenuPanel.HubVisitCounter:
                TriggerHubVisit();
                return true;
            case EventStates.Claim or EventStates.Lost when !seenVersusClaim:
                SeenClaim();
                return true;
            default: return EventState == EventStates.ShouldEnd;
        }
    }

    /// <summary>Unlike the platform's hash of a text, it is the same in every run.</summary>
    static int HashOf(string? text) => text == null ? 0 : TextHash.Of(text);
}

using Lumavale.Backend;
using Lumavale.Screens.Hub;
using static Lumavale.Events.IRaceEvent;

namespace Lumavale.Events;

/// <summary>
/// The race: pieces of one colour bring points in every level that is won, and the first three at the goal get a prize. An instance holds one race
/// after another, each with a higher goal.
/// </summary>
public sealed partial class RaceEventScriptable : ContestEvent<RaceEventData, RaceEventSchedule, RaceThemeConfig>, IRefreshableRealtimeEvent, IRaceEvent
{
    const int PrizePlaces = 3;
    const int NoPromo = -1;
    const string SegmentOverrideKey = "RaceEventSegmentIndexOverride";

    /// <summary>The goals of an instance's first race, its second and so on, for players with at least <see cref="minAverageLevelsPerDay"/>.</summary>
    public sealed class Segment
    {
        public int minAverageLevelsPerDay;
        public int[] goals = [];
    }

    /// <summary>Number of levels from one invitation to the next.</summary>
    public int promoLevelCooldown = 5;

    public RaceEventAIBehaviours aiBehaviour = new();
    public Segment[] segments = [];
    public RewardData? firstPlaceReward, secondPlaceReward, thirdPlaceReward;
    public bool increaseDifficultyEachWin = true;

    /// <summary>True when the racers gain little at the player's first win.</summary>
    public bool useCustomFirstLevelAiValues = true;

    /// <summary>True when the main screen is to open by itself at the next visit to the hub.</summary>
    internal bool autoShowFlag;

    int lastPromoLevel = NoPromo;
    bool hasSeenClaim;

    /// <summary>Raised when a race has started or the record has been read again. Standings that were noted before are then outdated.</summary>
    public event Action? OnCompetitionStarted;

    /// <summary>Raised with the points of a won level, before they are added.</summary>
    public event Action<int>? OnPreGainedPoints;

    /// <summary>The one race of the game, for its screens.</summary>
    public static RaceEventScriptable Current => RealtimeEventService.Find<RaceEventScriptable>()!;

    public RaceEventData Data => TypedPlayerEventData;

    public RaceEventSchedule? LastUsedSchedule { get; private set; }

    public EventTheme Theme => Data.Theme;

    public RaceEventAIBehaviours AIBehaviour => aiBehaviour;

    public int CurrentGoal
    {
        get
        {
            int[] goals = GetSegment().goals;
            if (!increaseDifficultyEachWin || !Data.EventIsActive) return goals[0];
            return goals[Math.Clamp(Data.CurrentEventWinCount, 0, goals.Length - 1)];
        }
    }

    public bool HasWonEvent => IsRunning && Data.RacePoints >= CurrentGoal && aiBehaviour.GetPlayerRanking() < PrizePlaces;

    public bool HasAIWonEvent => IsRunning && Enumerable.Range(0, aiBehaviour.AICount).Count(racer => GetAIScore(racer, out _) >= CurrentGoal) >= PrizePlaces;

    public EventStates EventState
    {
        get
        {
            if (!IsRunning) return EventEnabled && CanStartEvent() ? EventStates.CanStart : EventStates.Disabled;
            bool isLate = MinutesLeft < minutesBeforeEndStart;
            if (!Data.HasStartedEvent) return isLate ? EventStates.ShouldEnd : EventStates.CanStart;
            if (HasWonEvent) return EventStates.Claim;
            if (MinutesLeft < 0) return EventStates.Finished;
            if (!HasAIWonEvent) return EventStates.Active;
            return isLate ? EventStates.Finished : EventStates.Claim; // Claim also stands for a lost race that another can follow
        }
    }

    /// <summary>For developers: the place of a segment in its table, or -1 for the one that fits the player.</summary>
    internal int segmentIndexOverride
    {
        get => Preferences.GetInt(SegmentOverrideKey, -1);
        set
        {
            if (value == -1) Preferences.Delete(SegmentOverrideKey);
            else Preferences.Set(SegmentOverrideKey, value);
        }
    }

    protected override string ResponseKey => "RaceEventData";

    protected override bool OwesPlayer => base.OwesPlayer || HasWonEvent;

    bool IsRunning => EventEnabled && Data.EventIsActive;
    bool IsRaceOver => HasWonEvent || HasAIWonEvent || CanEndEvent(allowEarlyEnd: false);

    public Segment GetSegment()
    {
        int levelsPerDay =
            Data.StartedEvents == 0 ? 0
            : Data.EventIsActive ? Data.AverageLevelsPerDay
            : (int)CoreData.AvgLevels;
        return ChooseSegment(segments, segment => segment.minAverageLevelsPerDay, levelsPerDay);
    }

    public int GetAIScore(int aiIndex, out long winTime) => aiBehaviour.GetAIScore(aiIndex, CurrentGoal, out winTime, Data.StartedEvents);

    public DateTime? GetAiOvertakeTime() => aiBehaviour.GetAIOvertakeTime(Data.RacePoints, CurrentGoal, Data.StartedEvents);

    public RaceEventSchedule? GetCurrentSchedule() => Data.EventIsActive ? GetUsedSchedule() : GetStartableSchedule() ?? LastUsedSchedule;

    /// <param name="placement">The place, from 0.</param>
    public RewardData? GetPlacementRewards(int placement) =>
        placement switch { 0 => firstPlaceReward, 1 => secondPlaceReward, 2 => thirdPlaceReward, _ => null };

    internal T ChooseSegment<T>(T[] table, Func<T, int> minimum, int levelsPerDay) =>
        segmentIndexOverride != -1
            ? table[Math.Min(segmentIndexOverride, table.Length - 1)]
            : table.OrderByDescending(minimum).First(row => minimum(row) <= levelsPerDay);

    // ---- Starting and ending ----

    public override void InitializeEvent()
    {
        base.InitializeEvent();
        aiBehaviour.Initialize(this);
        lastPromoLevel = NoPromo;
        hasSeenClaim = false;
        autoShowFlag = EventState == EventStates.Active;
        // GetCurrentSchedule falls back on the schedule used last, which may be another player's.
        LastUsedSchedule = null;
        LastUsedSchedule = GetCurrentSchedule();
        OnCompetitionStarted?.Invoke();
    }

    public override bool CanStartEvent() => IsUnlocked && (MayStartAtOnce || HasScheduleWithTimeLeft);

    /// <summary>Takes all racers back to the start.</summary>
    public void ResetEvent(bool start)
    {
        Data.HasStartedEvent = start;
        Data.RacePoints = 0;
        Data.SavedScores = new() { savedTime = Now.Ticks };
        hasSeenClaim = false;
        if (start) OnCompetitionStarted?.Invoke();
    }

    public override void UpdateFromSchedule(RaceEventSchedule schedule)
    {
        // The theme changes only below, so the colour of a new one comes with the next call.
        if (CurrentThemeInfo is { } theme) Data.RequiredColour = theme.RequiredColour;
        base.UpdateFromSchedule(schedule);
    }

    public override void TryEndEvent(bool save = true)
    {
        if (!CanEndEvent(allowEarlyEnd: true)) return;
        base.TryEndEvent(save);
        lastPromoLevel = NoPromo;
    }

    /// <summary>Leaves a lost race behind.</summary>
    public void NextEvent() => WithOneSave(() =>
    {
        TryEndEvent();
        if (!Data.EventIsActive) return;
        ResetEvent(start: false);
        TriggerSave();
    });

    public void TriggerSave() => AutomaticSaveEventData();

    /// <summary>For developers: sets up the record as at the start of an instance.</summary>
    public void InternalSetNewEventData(RaceEventSchedule schedule) => SetNewEventData(schedule);

    /// <summary>Closes the race and asks the backend for the prize of this place. When that fails, the race is open again and waits on its button.</summary>
    public async Task ClaimRewards(int placement)
    {
        if (GetPlacementRewards(placement) is not { } prize) return;
        RecordGain("raceEventReward", analytics => analytics.ProductFromRewardData(prize.Rewards));
        try { await Claim(CloseRace); }
        catch
        {
            hasSeenClaim = true;
            throw;
        }

        RaceEventClaim.Request CloseRace()
        {
            int goal = CurrentGoal;
            ResetEvent(start: false);
            Data.CurrentEventWinCount++;
            if (EventState == EventStates.ShouldEnd) TryEndEvent(save: false);
            EventManager.Fire(this, new IPNL_Currency.OnPreGainRewards(prize));
            return new RaceEventClaim.Request { Rewards = prize, PlrData = PlrData, RaceEventDataKey = DataKey, requiredPoints = goal };
        }
    }

    protected override void SetNewEventData(RaceEventSchedule schedule)
    {
        base.SetNewEventData(schedule);
        Data.RequiredColour = (CurrentThemeInfo ?? remoteEventThemes[0]).RequiredColour;
        Data.CurrentEventWinCount = 0;
        bool isFirstInstance = Data.StartedEvents == 1; // this one is already counted
        Data.AverageLevelsPerDay = isFirstInstance ? 0 : (int)CoreData.AvgLevels;
        LastUsedSchedule = schedule;
        ResetEvent(start: true);
    }

    // ---- In the hub ----

    public void SeenPromo() => lastPromoLevel = CoreData.Match3Level;

    public Task<bool> RefreshEvent()
    {
        HandleTileSwap();
        return Task.FromResult(false);
    }

    public Task<bool> RefreshEventLate()
    {
        if (WaitsForTheme()) return Task.FromResult(false);
        if (TryAutoShow()) return Task.FromResult(true);
        return Task.FromResult(ChooseScreen() is { } state && ContestStates.Request(this, state));
    }

    public bool TryAutoShow()
    {
        if (!Data.EventIsActive || !autoShowFlag) return false;
        autoShowFlag = false;
        SeenPromo();
        return ContestStates.Request(this, RaceEventFSMStates.Main);
    }

    public override IEnumerable<EventReminder> Reminders()
    {
        if (EventState != EventStates.Active)
            return IsUnlocked && EventState == EventStates.Disabled ? StartingSoon("raceevent_startingsoon", "Notification_RaceBegins") : [];
        var ending = new EventReminder("raceevent_endingsoon", Data.EventEndDateTime.AddMinutes(-10), "Notification_RaceEnds");
        return GetAiOvertakeTime() is { } time && time < Data.EventEndDateTime
            ? [ending, new("raceevent_overtaken", time, "Notification_RaceOvertaken")]
            : [ending];
    }

    string? ChooseScreen()
    {
        if (!hasSeenClaim && Data.HasStartedEvent && IsRaceOver)
        {
            hasSeenClaim = true;
            return RaceEventFSMStates.Main;
        }
        bool mayInvite = CanStartEvent() && (lastPromoLevel == NoPromo || CoreData.Match3Level - lastPromoLevel >= promoLevelCooldown);
        // The same screen tells that the event has ended.
        bool showsPromo = mayInvite || (!Data.HasStartedEvent && CanEndEvent(allowEarlyEnd: true));
        return showsPromo ? RaceEventFSMStates.Promo : null;
    }
}

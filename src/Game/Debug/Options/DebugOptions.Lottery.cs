using Lumavale.Events;

namespace Lumavale.Debugging;

public sealed partial class DebugOptions
{
    const string LotteryEvent = "LotteryEvent";

    [Listed(LotteryEvent)]
    public string EventStatus => $"{Lottery.State}: " + (
        LotteryData.EventIsActive && !HasDates(LotteryData) ? InvalidDates
        : LotteryData.EventIsActive ? "Time Remaining ~ " + TimeUntil(LotteryData.EventEndDateTime)
        : Lottery.GetFirstInactiveSchedule() is { } next ? "Time To Next Event ~ " + TimeUntil(next.NextStartDate)
        : NoSchedule);

    [Listed(LotteryEvent, "State of the lottery's tutorial")]
    public string FTUEStatus => Lottery.IsFTUECompleted ? "FTUE Completed" : $"FTUE Active: Step {Lottery.FTUEStepIndex}";

    [Listed(LotteryEvent)]
    public string HasSeenPromoPopup => $"Has seen promo popup: {LotteryData.HasSeenPromoPopup}";

    [Listed(LotteryEvent)]
    public string TotalLotteryEventsPlayed => $"Total Events Played: {Lottery.TotalLotteryEventsPlayed}";

    [Listed(LotteryEvent)]
    public string EventStartTime => LotteryDate("Start", LotteryData.EventStartDateTime, next => next.NextStartDate);

    [Listed(LotteryEvent)]
    public string EventEndTime => LotteryDate("End", LotteryData.EventEndDateTime, next => next.NextStartDate + LengthOf(next));

    [Listed(LotteryEvent, Min = 0)]
    public int CurrentLotteryEventTokens
    {
        get => LotteryData.LotteryEventTokens;
        set
        {
            LotteryData.LotteryEventTokens = value;
            RunOnDebuggerClose(SaveLotteryEventTokens);
        }
    }

    [Listed(LotteryEvent, "Found letters of the word, one bit for each")]
    public int ClaimedLetters_RAW => LotteryData.ClaimedLetters;

    [Listed(LotteryEvent)]
    public string ClaimedLetters =>
        string.Concat(Lottery.CurrentWordData.LetterData.Where((_, index) => LotteryData.IsLetterClaimed(index)).Select(letter => $"{letter.Letter} - "));

    [Listed(LotteryEvent)]
    public string ClaimedImages => string.Concat(LotteryData.ClaimedImageAmounts.Select(amount => $"{amount}, "));

    [Listed(LotteryEvent)]
    public string ClaimedTiles => string.Concat(LotteryData.ClaimedTiles.Select(tile => $"{tile.Key} - {tile.Value}, "));

    /// <summary>Throws when there is no such event; the console shows the error in place of a value.</summary>
    static LotteryEventScriptable Lottery => RealtimeEventService.Find<LotteryEventScriptable>() ?? throw new InvalidOperationException("No Lottery Event");

    static LotteryEventPlayerData LotteryData => Lottery.TypedPlayerEventData;

    static PNL_LotteryEventMain? OpenLotteryBoard =>
        Panels.ActivePanels.Contains(UIPanelIds.LotteryEventMain) ? Panels.GetPanel<PNL_LotteryEventMain>(UIPanelIds.LotteryEventMain) : null;

    [Listed(LotteryEvent, "Starts the event now, for its usual time")]
    public async Task ForceStartLotteryEvent()
    {
        if ((Lottery.GetFirstActiveSchedule() ?? Lottery.GetFirstInactiveSchedule()) is not { } schedule) return;
        var record = Started(new LotteryEventPlayerData(), LengthOf(schedule));
        Lottery.ResetEventData(record);
        var save = Replace(Lottery, record);
        EventManager.Fire(LotteryEvents.EVENT_STARTED, this);
        ResetMatch3LevelAttempts();
        await Task.WhenAll(save, RefreshLotteryEvent());
    }

    [Listed(LotteryEvent, "Ends the running event; not saved")]
    public void ForceEndLotteryEvent()
    {
        if (Lottery.State != LotteryEventStates.Running) return;
        EndIn(LotteryData, TimeSpan.FromSeconds(-1)); // the event stays active until the player has closed its board
        EventManager.Fire(LotteryEvents.EVENT_EXPIRED, this);
    }

    [Listed(LotteryEvent, "Starts or ends the event if it is time")]
    public async Task RefreshLotteryEvent()
    {
        await Lottery.RefreshEvent();
        LiveEvents.RefreshUIGroup();
    }

    [Listed(LotteryEvent, "Resets the tutorial and the progress")]
    public void ResetLotteryEventFTUE()
    {
        Lottery.IsFTUECompleted = false;
        Lottery.FTUEStepIndex = 0;
        OpenLotteryBoard?.CancelFTUE();
        ResetLotteryEventProgress();
        LiveEvents.RefreshUIGroup();
    }

    [Listed(LotteryEvent, "The first tokens lead to the board again", DisplayName = "Reset First Token Redirect")]
    public void ResetLotteryEventFirstLifetimeTokenAmountRedirect() => Lottery.HasSeenFirstLifetimeTokenAmountPopup = false;

    [Listed(LotteryEvent, "Removes all tokens, with a new board; not saved")]
    public void ResetLotteryEventProgress()
    {
        Lottery.ResetEventData(LotteryData);
        EventManager.Fire(LotteryEvents.EVENT_RESET, this);
    }

    [Listed(LotteryEvent, "Resets the number of events played; not saved")]
    public void ResetLotteryEventTotalPlays()
    {
        int number = Lottery.IsRunning ? 1 : 0;
        LotteryData.EventRepeatID = number;
        LotteryData.StartedEvents = number;
    }

    [Listed(LotteryEvent, "Finds all letters; only while the board is open", ClosesConsole = true)]
    public async Task FillWordReward()
    {
        if (OpenLotteryBoard == null) return;
        foreach (var (index, letter) in Lottery.CurrentWordData.LetterData.Index())
        {
            if (LotteryData.IsLetterClaimed(index)) continue;
            LotteryData.AddClaimedLetter(index);
            EventManager.Fire(this, new LotteryEvents.LotteryEventTileClaimed(TileIndex: index, letter, RewardIndex: index));
        }
        await RefreshLotteryEvent();
    }

    static string LotteryDate(string which, DateTime stored, Func<EventSchedule, DateTime> ofNext) =>
        LotteryData.EventIsActive && stored == DateTime.MinValue ? $"ACTIVE: INVALID {which.ToUpperInvariant()} DATE!"
        : LotteryData.EventIsActive ? Text(stored)
        : Lottery.GetFirstInactiveSchedule() is { } next ? $"Next Event {which}: {Text(ofNext(next))}"
        : "INACTIVE: " + NoSchedule;

    Task SaveLotteryEventTokens()
    {
        EventManager.Fire(LotteryEvents.EVENT_REFRESH, this);
        return Lottery.SaveEventDataAsync();
    }
}

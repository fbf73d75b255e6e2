/*
 * Edits the daily rush event from the console: its points, tier, leaderboard scores and set of
 * goals. Points to add go through TemporaryCounter and ApplyTemporaryPoints, whereas the setters
 * of current values write into the player's record directly, and those that save leave this to
 * RunOnDebuggerClose. Starting the event builds a new record complete with its first goal, puts it
 * in through Replace and then fires an event for listeners.
 */
using Lumavale.Events;

namespace Lumavale.Debugging;

public sealed partial class DebugOptions
{
    const string DailyRush = "DailyRush";

    [Listed(DailyRush, "Added when the console closes, as if won")]
    public int DailyRushPointsToAdd
    {
        get;
        set
        {
            field = value;
            RunOnDebuggerClose(AddDailyRushPoints);
        }
    }

    [Listed(DailyRush, "Points for the present goal")]
    public int CurrentDailyRushPoints
    {
        get => RushData.GoalPoints;
        set
        {
            RushData.GoalPoints = value;
            RunOnDebuggerClose(SetDailyRushPoints);
        }
    }

    [Listed(DailyRush, "Strength of the month's rivals; not saved")]
    public int CurrentDailyRushMonthlySegment
    {
        get => Array.IndexOf(MonthlySegments, Rush.monthlyLeaderboardData.GetSegment(RushData.MonthlyLeaderboardAverageLevels));
        // Stores no index but the segment's average levels, from which the getter finds the
        // segment again. Setting DailyRushMonthlyScore overwrites this average, so choose the
        // segment after the score.
        set => RushData.MonthlyLeaderboardAverageLevels = MonthlySegments[IndexIn(MonthlySegments, value)].averageLevelsPerDay;
    }

    [Listed(DailyRush, "Present tier; only one with a goal")]
    public int CurrentDailyRushRank
    {
        get => RushData.ClaimedTiers;
        set
        {
            // ElementAtOrDefault gives null for an index outside the set, negative ones included.
            // Such a number, a bonus tier or a tier without a goal changes nothing, and the row
            // shows the old tier again at its next reading.
            if (Rush.CurrentDailyRushSet?.SetItems.ElementAtOrDefault(value) is not { goal: { } goal, type: not DailyRushSetItem.ItemType.Bonus } tier) return;
            RushData.CurrentGoalPlayerData = goal.GenerateGoalPlayerData(tier, out RushData.CurrentGoal);
            RushData.ClaimedTiers = value;
            // The old points belong to the goal that was just replaced, so the new one starts at
            // 0.
            RushData.GoalPoints = 0;
            RunOnDebuggerClose(Rush.SaveEventDataAsync);
        }
    }

    [Listed(DailyRush, Step = 5)]
    public int DailyRushWeeklyScore
    {
        get => RushData.CurrentLeaderboardPoints;
        set
        {
            // Written together with the score, so that the score doesn't stay tied to an earlier
            // leaderboard's version and average levels.
            RushData.CurrentActiveLeaderboardVersion = Rush.leaderboardData.GetLeaderboardVisibleVersion();
            RushData.CurrentLeaderboardPoints = value;
            RushData.LeaderboardAverageLevels = Core.AvgLevels;
            RunOnDebuggerClose(Rush.SaveEventDataAsync);
        }
    }

    [Listed(DailyRush, Step = 5)]
    public int DailyRushMonthlyScore
    {
        get => RushData.CurrentMonthlyLeaderboardPoints;
        set
        {
            RushData.CurrentMonthlyActiveLeaderboardVersion = Rush.monthlyLeaderboardData.GetLeaderboardVisibleVersion();
            RushData.CurrentMonthlyLeaderboardPoints = value;
            RushData.MonthlyLeaderboardAverageLevels = Core.AvgLevels;
            RunOnDebuggerClose(Rush.SaveEventDataAsync);
        }
    }

    [Listed(DailyRush, "Set of goals that Force Start Event uses")]
    public int EventStartSetID { get; set => field = IndexIn(Rush.sets, value); }

    // The number stays when the event ends.
    [Listed(DailyRush, "Set of goals of the running event")]
    public int EventSetID => RealtimeEventService.Find<DailyRushEventScriptable>()?.TypedPlayerEventData.SetID ?? -1;

    static DailyRushEventScriptable Rush => DailyRushEventScriptable.Instance;

    static DailyRushPlayerData RushData => Rush.TypedPlayerEventData;

    // Both leaderboards call their segments "weekly"; these are the month's.
    static MonthlyLeaderboardSegment[] MonthlySegments => Rush.monthlyLeaderboardData.WeeklyLeaderboardSegments;

    [Listed(DailyRush)]
    public void ResetDailyRushPoints() => CurrentDailyRushPoints = 0;

    [Listed(DailyRush, "Ends the week's leaderboard")]
    public void ForceEndLeaderboardLocal() => Rush.leaderboardData.DebugEndLeaderboardFlag = true;

    [Listed(DailyRush, "Ends the month's leaderboard")]
    public void ForceEndMonthlyLeaderboardLocal() => Rush.monthlyLeaderboardData.DebugEndLeaderboardFlag = true;

    [Listed(DailyRush)]
    public Task ResetDailyRushData() => Replace(Rush, new DailyRushPlayerData());

    [Listed(DailyRush, "Starts the event for a day, with the chosen set")]
    public Task ForceStartEvent() => StartDailyRush(EventStartSetID);

    [Listed(DailyRush, "Starts the event for a day, with a random set")]
    public Task RollRandomEventAndStart() => StartDailyRush(Chance.Range(0, Rush.sets.Length));

    async Task StartDailyRush(int set)
    {
        // Nothing changes if the set's list is null or empty, or if its first item has no goal,
        // because the record could not get its first goal then.
        if (Rush.sets[set].SetItems is not [{ goal: { } goal } first, ..]) return;
        var record = Started(new DailyRushPlayerData { SetID = set }, TimeSpan.FromDays(1));
        record.CurrentGoalPlayerData = goal.GenerateGoalPlayerData(first, out record.CurrentGoal);
        var save = Replace(Rush, record);
        // The event goes out as soon as Replace has returned its task, so listeners don't wait for
        // the save to end.
        EventManager.Fire(this, new DebugDailyRushEventRestartedEvent());
        await save;
    }

    /// <summary>Also adds at once what a running level has brought so far.</summary>
    static Task SetDailyRushPoints()
    {
        var save = Rush.SaveEventDataAsync();
        Rush.ApplyTemporaryPoints(saveImmediate: true);
        return save;
    }

    Task AddDailyRushPoints()
    {
        // Adds to what the counter already holds: a counter of 4 and 10 points to add make 14 to
        // apply.
        RushData.TemporaryCounter += DailyRushPointsToAdd;
        Rush.ApplyTemporaryPoints(saveImmediate: true);
        return HandleEvents();
    }
}

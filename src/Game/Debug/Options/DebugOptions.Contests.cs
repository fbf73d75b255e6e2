/*
 * Lets the console read, change, start and end the race and the duel. Points, starts and ends are
 * written to the contest's record at once, while RunOnDebuggerClose gets the method that saves it;
 * the duel's segment is saved on the spot. StartContest and EndContest hold the steps that both
 * contests share. The read-only texts are worked out anew at each reading, so they follow a
 * contest that goes on while the console is open.
 */
using System.Text;
using Lumavale.Events;
using Lumavale.Match3;

namespace Lumavale.Debugging;

// The race and the duel.
public sealed partial class DebugOptions
{
    const string Race = "Race Event", Versus = "Versus Event", Empty = "EMPTY";

    /// <summary>The event id that decides the racers' speeds in a simulated win.</summary>
    const int SimulatedEventId = 100;

    static readonly TimeSpan LastHalfHour = TimeSpan.FromMinutes(30);

    [Listed(Race, "Goals and rivals; -1 for the player's own")]
    public int CurrentRaceEventSegment
    {
        get => RaceEvent.segmentIndexOverride;
        // The upper end comes from the longer of the two lists: with 3 segments of goals and 5 of
        // rivals, 0 to 4 can be chosen. Two empty lists leave only -1.
        set => RaceEvent.segmentIndexOverride = Math.Clamp(value, -1, Math.Max(RaceEvent.segments.Length, RaceEvent.aiBehaviour.segments.Length) - 1);
    }

    [Listed(Race, "Points for Add Active Progression", Step = 10)]
    public int ActiveProgressionCount { get; set; }

    /// <summary>
    /// Ordered by index and not by score, so that each rival keeps its place in the text while the
    /// points change.
    /// </summary>
    [Listed(Race, "The rivals' points")]
    public string AIPoints => string.Join('/', RaceEvent.aiBehaviour.GetLeaderboard()
        .Where(entry => entry.AIIndex != RaceEventAIBehaviours.Player).OrderBy(entry => entry.AIIndex).Select(entry => $"{entry.Score}").DefaultIfEmpty(Empty));

    [Listed(Race, "Levels a day in this segment")]
    public string SegmentInfo
    {
        get
        {
            int least = RaceEvent.GetSegment().minAverageLevelsPerDay;
            // With minimums of 0, 5 and 10, a present 5 finds 10 and gives "5 to 9". At 10 nothing
            // is larger; the cast to int? lets Min return null then instead of throwing, and the
            // text is "10+".
            int? next = RaceEvent.segments.Select(segment => (int?)segment.minAverageLevelsPerDay).Where(minimum => minimum > least).Min();
            return next == null ? $"{least}+" : $"{least} to {next - 1}";
        }
    }

    [Listed(Race, Step = 10)]
    public int CurrentRaceEventPoints
    {
        get => RaceEvent.Data.RacePoints;
        set
        {
            RaceEvent.Data.RacePoints = value;
            RunOnDebuggerClose(RaceEvent.SaveEventDataAsync);
        }
    }

    [Listed(Race, "Start of the next race in the calendar")]
    public string RaceEventStartTime => Text(RaceEvent.EventSchedules.Min(schedule => schedule.NextStartDate));

    [Listed(Versus, "The opponent's points")]
    public int VersusAIPoints => VersusEvent.AIScore;

    [Listed(Versus, "Length and opponent of the duel, from 1")]
    public int CurrentVersusEventSegment
    {
        // IndexOf counts from 0 and gives -1 for a segment that isn't in the list, which shows as
        // 0 here. The setter takes the 1 off again.
        get => 1 + Array.IndexOf(VersusEvent.segmentInfos, VersusEvent.CurrentSegmentInfo);
        set
        {
            // The duel chooses the segment by this average; a segment starts at a number of levels per day.
            VersusEvent.Data.AverageLevelsPerDay = VersusEvent.segmentInfos[IndexIn(VersusEvent.segmentInfos, value - 1)].SegmentStartLevel;
            // Follows the new average, because the current segment, and so the opponent, depends
            // on it.
            VersusEvent.InitializeAIBehaviour();
            VersusEvent.SaveEventData();
        }
    }

    [Listed(Versus, "Difficulty and attempt of each win")]
    public string VersusAIPointBreakdown => string.Join(", ", VersusEvent.aiBehaviour.WinsAfter(VersusEvent.CurrentCompetitionTimeMinutes)
        .Select(win => $"{win.Difficulty.Difficulty}:{win.Attempts.AttemptNumber}").DefaultIfEmpty(Empty));

    /// <summary>
    /// The cast to long drops parts of a second: 2.51 minutes are 150.6 seconds and count as 150.
    /// </summary>
    [Listed(Versus)]
    public string CompetitionTimeElapsed => Text(TimeSpan.FromSeconds((long)(VersusEvent.CurrentCompetitionTimeMinutes * 60)));

    [Listed(Versus)]
    public int CurrentVersusEventPoints
    {
        get => VersusEvent.Data.VersusPoints;
        set
        {
            VersusEvent.Data.VersusPoints = value;
            RunOnDebuggerClose(VersusEvent.SaveEventDataAsync);
        }
    }

    [Listed(Versus, "Start of the next duel in the calendar")]
    public string VersusEventStartTime => Text(VersusEvent.EventSchedules.Min(schedule => schedule.NextStartDate));

    static RaceEventScriptable RaceEvent => RaceEventScriptable.Current;

    static VersusEventScriptable VersusEvent => VersusEventScriptable.Current;

    [Listed(Race, "Simulates a won level: all racers get points")]
    public void AddActiveProgression()
    {
        var racers = RaceEvent.aiBehaviour;
        racers.AddActiveProgress(
            ref RaceEvent.Data.SavedScores, Match3LevelDifficulty.normal, racers.GetSegment(), RaceEvent.CurrentGoal, Now.Ticks, SimulatedEventId);
        // The setter also queues the save, after the rivals' scores have been added. It runs even
        // with a count of 0, so the rivals' new points are saved then too.
        CurrentRaceEventPoints += ActiveProgressionCount;
    }

    /// <summary>
    /// SaveEventDataAsync is bound to the race that is current at the press, so the later save goes
    /// to the same object whose end was moved.
    /// </summary>
    [Listed(Race, "Ends the race in ten seconds")]
    public void EndRaceEvent() => EndContest(RaceEvent, Moment, RaceEvent.SaveEventDataAsync);

    [Listed(Race, DisplayName = "End Race Event In 30 Minutes")]
    public void EndRaceEvent30MinutesLeft() => EndContest(RaceEvent, LastHalfHour, RaceEvent.SaveEventDataAsync);

    [Listed(Race, "Shows the chances that decide the rivals' points")]
    public void DumpEventProbabilities()
    {
        var rivals = RaceEvent.aiBehaviour.GetSegment();
        var own = RaceEvent.GetSegment();
        var text = new StringBuilder($"Race Probability Data:\n\n-- Ai Segment [{rivals.minAverageLevelsPerDay} AVG levels] per hour values --\n")
            .Append("\nHigh Gains:\n" + Lines(rivals.perHourGainRangesHigh))
            .Append("\nMedium Gains:\n" + Lines(rivals.perHourGainRangesMedium))
            .Append("\nLow Gains:\n" + Lines(rivals.perHourGainRangesLow))
            .Append($"\n-- Segment [{own.minAverageLevelsPerDay} AVG levels] goal tiers --\n")
            .AppendJoin("", own.goals.Select((goal, index) => $"Tier #{index + 1} goal: {goal}\n"))
            .Append("\n-- Last level progression --\n")
            .Append(RaceEvent.aiBehaviour.LastActiveProgress is { } last
                ? $"Difficulty: {last.Difficulty}\nFirst Level Easy Trigger: {last.WasFirstWin}\n{Lines(last.Table)}"
                : "NONE");
        Report(text.ToString());

        // Weights count relative to their table's sum: 1 and 3 become 25% and 75%. Each share is
        // rounded by itself, so three equal weights show 33% each, 99% together.
        static string Lines(RaceEventAIBehaviours.ProbabilityPointRange[] table) =>
            string.Concat(table.Select(range => $"{range.minValue}-{range.maxValue} ({Math.Round(100.0 * range.weight / table.Sum(each => each.weight))}%)\n"));
    }

    [Listed(Race)]
    public Task ResetRaceEventData() => Replace(RaceEvent, new RaceEventData());

    [Listed(Race, "Starts the race with its first schedule")]
    public void ForceStartRaceEvent()
    {
        // The first schedule is taken even if it isn't active. With an active one that ends in
        // five hours, the race gets those five hours and not its full length.
        var schedule = RaceEvent.EventSchedules[0];
        // Outside its days the schedule's own end has passed, or lies far ahead.
        StartContest(RaceEvent.Data, schedule, schedule.IsScheduleActive ? schedule.EndDate : Now + LengthOf(schedule));
        RaceEvent.InternalSetNewEventData(schedule);
        RunOnDebuggerClose(RaceEvent.DownloadEventAssets);
        RunOnDebuggerClose(RaceEvent.SaveEventDataAsync);
    }

    [Listed(Versus, "Ends the duel in ten seconds")]
    public void EndVersusEvent() => EndContest(VersusEvent, Moment, VersusEvent.SaveEventDataAsync);

    [Listed(Versus, DisplayName = "End Versus Event In 30 Minutes")]
    public void EndVersusEvent30MinutesLeft() => EndContest(VersusEvent, LastHalfHour, VersusEvent.SaveEventDataAsync);

    [Listed(Versus)]
    public Task ResetVersusEventData() => Replace(VersusEvent, new VersusEventData());

    [Listed(Versus, "Starts the event, with a duel that begins now")]
    public void ForceStartVersusEvent()
    {
        var schedule = VersusEvent.EventSchedules[0];
        // This is the event's end; the duel's own comes from its segment.
        StartContest(VersusEvent.Data, schedule, Now + LengthOf(schedule));
        VersusEvent.InternalSetNewEventData(schedule);
        RunOnDebuggerClose(VersusEvent.DownloadEventAssets);
        RunOnDebuggerClose(VersusEvent.SaveEventDataAsync);
    }

    /// <summary>
    /// Changes the contest's own record in place, unlike a reset, which puts in a new one.
    /// StartedEvents therefore counts on from its former number.
    /// </summary>
    static void StartContest(EventPlayerData record, EventSchedule schedule, DateTime end)
    {
        // Takes a length and not an end, hence the subtraction. It comes first, so that the
        // schedule's values below are the last to be written.
        Started(record, end - Now);
        record.StartedEvents++;
        record.EventRepeatID = schedule.GetScheduleRepeatID;
        record.StartedScheduleID = schedule.ScheduleID;
        // As at a real start, only EventStartDateReal is the present moment.
        record.EventStartDate = EventDates.Write(schedule.StartDate);
    }

    void EndContest(BaseRealtimeEvent contest, TimeSpan timeLeft, Func<Task> save)
    {
        EndIn(contest.PlayerEventData, timeLeft);
        RunOnDebuggerClose(save);
    }
}

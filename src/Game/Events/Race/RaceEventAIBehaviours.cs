using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>
/// The simulated racers. Only a snapshot of their scores is stored: from it they advance by seeded dice, once for each period that passes.
/// Each of the player's wins gives them a step more, and makes a new snapshot.
/// </summary>
public sealed class RaceEventAIBehaviours
{
    /// <summary>Stands for the player where a racer's index is expected.</summary>
    public const int Player = -1;

    const int MostPeriodsAhead = 1000;

    /// <summary>Draws from <see cref="minValue"/> up to <see cref="maxValue"/> - 1.</summary>
    public sealed class ProbabilityPointRange
    {
        public float weight;
        public int minValue, maxValue;

        internal int Draw(RandomStream stream) => minValue + stream.NextInt(maxValue - minValue);
    }

    /// <summary>What a fast, a medium and a slow racer gain in a period, against players with at least <see cref="minAverageLevelsPerDay"/>.</summary>
    public sealed class AISegment
    {
        public int minAverageLevelsPerDay;
        public ProbabilityPointRange[] perHourGainRangesHigh = [], perHourGainRangesMedium = [], perHourGainRangesLow = [];
    }

    /// <summary>The racers' scores at one time, and when each reached the goal. Times are UTC ticks, and 0 while the goal is not reached. A missing value counts as 0.</summary>
    public sealed class SavedAIScores
    {
        public long savedTime;
        public int[]? scores;
        public long[]? scoreTimes;
    }

    /// <param name="AIIndex">The racer's index, or <see cref="Player"/>.</param>
    /// <param name="WinTime">UTC ticks; <see cref="long.MaxValue"/> until the goal is reached.</param>
    public readonly record struct LeaderboardEntry(int AIIndex, int Score, long WinTime);

    public AISegment[] segments = [];

    /// <summary>What a racer gains when the player wins a level. Only the first two rows count at the player's first win.</summary>
    public ProbabilityPointRange[] activeProbabilitiesNormal = [], activeProbabilitiesHard = [], activeProbabilitiesSuperHard = [];

    /// <summary>Number of racers, at most 4.</summary>
    public int aiCount = 4;

    /// <summary>Length of a period.</summary>
    public float hoursPerActiveProgression = 1;

    RaceEventScriptable raceEvent = null!;

    /// <summary>For developers: what decided the racers' gain at the player's last win; null before the first.</summary>
    internal (Match3LevelDifficulty Difficulty, ProbabilityPointRange[] Table, bool WasFirstWin)? LastActiveProgress { get; private set; }

    public int AICount => aiCount;

    SavedAIScores savedAIScores => raceEvent.Data.SavedScores;

    static long Now => RealtimeEventService.CurrentUTCDateTimeInternal.Ticks;

    public void Initialize(RaceEventScriptable race) => raceEvent = race;

    public AISegment GetSegment() => raceEvent.ChooseSegment(segments, segment => segment.minAverageLevelsPerDay, raceEvent.Data.AverageLevelsPerDay);

    /// <summary>What a racer can gain in a period. Each instance draws anew which racer is fast, which two are medium and which is slow.</summary>
    public static ProbabilityPointRange[] GetAIProbabilityList(int aiIndex, int startedEventId, AISegment segment)
    {
        ProbabilityPointRange[][] speeds =
            [segment.perHourGainRangesHigh, segment.perHourGainRangesMedium, segment.perHourGainRangesMedium, segment.perHourGainRangesLow];
        speeds.Shuffle(RandomStream.FromSeed((uint)startedEventId * 5735673 + 345236));
        return speeds[aiIndex];
    }

    public static int GetValueFromProbabilities(ProbabilityPointRange[] table, RandomStream stream)
    {
        float drawn = stream.NextFloat() * table.Sum(row => row.weight);
        float sum = 0;
        foreach (var row in table)
        {
            sum += row.weight;
            if (drawn <= sum) return row.Draw(stream);
        }
        return table[0].Draw(stream);
    }

    public static int GetAIStoredScore(int aiIndex, SavedAIScores snapshot) => snapshot.scores?.ElementAtOrDefault(aiIndex) ?? 0;

    /// <param name="winTime">0 until the goal is reached.</param>
    public int GetAIScore(int aiIndex, int goal, out long winTime, int startedEventId) =>
        GetAIScore(aiIndex, goal, out winTime, startedEventId, PeriodsUntil(Now, savedAIScores), GetSegment(), savedAIScores);

    public int GetAIScore(int aiIndex, int goal, out long winTime, int startedEventId, int periods, AISegment segment, SavedAIScores snapshot)
    {
        var (score, taken) = Advance(aiIndex, goal, periods, startedEventId, segment, snapshot);
        winTime = snapshot.scoreTimes?.ElementAtOrDefault(aiIndex) ?? 0;
        if (winTime == 0 && score >= goal) winTime = After(taken, snapshot);
        return score;
    }

    /// <summary>Lets the racers gain what a win of the player brings them, and makes a new snapshot.</summary>
    public void AddActiveProgress(
        ref SavedAIScores snapshot, Match3LevelDifficulty difficulty, AISegment segment, int goal, long currentTime, int startedEventId)
    {
        int[] scores = new int[aiCount];
        long[] times = new long[aiCount];
        var stream = RandomStream.FromSeed((uint)snapshot.savedTime);
        var table = difficulty switch
        {
            Match3LevelDifficulty.hard => activeProbabilitiesHard,
            Match3LevelDifficulty.superHard => activeProbabilitiesSuperHard,
            _ => activeProbabilitiesNormal,
        };
        for (int i = 0; i < aiCount; i++)
        {
            scores[i] = GetAIScore(i, goal, out times[i], startedEventId, PeriodsUntil(currentTime, snapshot), segment, snapshot);
            // Scores are stored only at wins, so 0 means that this is the player's first.
            bool isFirst = raceEvent.useCustomFirstLevelAiValues && GetAIStoredScore(i, snapshot) == 0;
            LastActiveProgress = (difficulty, table, isFirst);
            int gain = isFirst ? table[stream.NextInt(2)].Draw(stream) : GetValueFromProbabilities(table, stream);
            if (scores[i] < goal) scores[i] += gain;
            if (scores[i] >= goal && times[i] == 0) times[i] = currentTime;
        }
        snapshot = new SavedAIScores { savedTime = currentTime, scores = scores, scoreTimes = times };
    }

    /// <summary>Number of periods after which the racer has the score; -1 when that takes more than <paramref name="maxPeriods"/>.</summary>
    public int GetAIPeriodFromScore(int aiIndex, int score, int startedEvents, int maxPeriods)
    {
        var (reached, taken) = Advance(aiIndex, score, maxPeriods, startedEvents, GetSegment(), savedAIScores);
        return reached >= score ? taken : -1;
    }

    /// <summary>When the first racer will overtake the player, if the player wins no more levels; null when that is too far away.</summary>
    public DateTime? GetAIOvertakeTime(int playerScore, int goal, int startedEventId)
    {
        int passed = Math.Max(0, PeriodsUntil(Now, savedAIScores));
        var times = from racer in Enumerable.Range(0, aiCount)
                    where GetAIScore(racer, goal, out _, startedEventId) <= playerScore
                    let periods = GetAIPeriodFromScore(racer, playerScore + 1, startedEventId, MostPeriodsAhead)
                    where periods > passed
                    select (DateTime?)new DateTime(After(periods, savedAIScores), DateTimeKind.Utc);
        return times.Min();
    }

    /// <summary>The racers from the first place down. Among equals the player leads.</summary>
    public List<LeaderboardEntry> GetLeaderboard()
    {
        int points = raceEvent.Data.RacePoints;
        // The saved time is that of the player's last gain. At the goal, that is the arrival.
        List<LeaderboardEntry> entries = [new(Player, points, points >= raceEvent.CurrentGoal ? savedAIScores.savedTime : long.MaxValue)];
        for (int i = 0; i < aiCount; i++)
        {
            int score = raceEvent.GetAIScore(i, out long winTime);
            entries.Add(new(i, score, winTime == 0 ? long.MaxValue : winTime));
        }
        return [.. entries.OrderBy(entry => entry.WinTime).ThenByDescending(entry => entry.Score)];
    }

    /// <summary>0 is the first place.</summary>
    public int GetPlayerRanking() => GetLeaderboard().FindIndex(entry => entry.AIIndex == Player);

    static (int Score, int Periods) Advance(int aiIndex, int target, int mostPeriods, int startedEventId, AISegment segment, SavedAIScores snapshot)
    {
        var stream = RandomStream.FromSeed(Seeds.Combine(aiIndex, (int)snapshot.savedTime ^ (int)(snapshot.savedTime >> 32)));
        var table = GetAIProbabilityList(aiIndex, startedEventId, segment);
        int score = GetAIStoredScore(aiIndex, snapshot);
        int periods = 0;
        while (score < target && periods < mostPeriods)
        {
            score += GetValueFromProbabilities(table, stream);
            periods++;
        }
        return (score, periods);
    }

    int PeriodsUntil(long time, SavedAIScores snapshot) => (int)(new TimeSpan(time - snapshot.savedTime).TotalHours / hoursPerActiveProgression);

    long After(int periods, SavedAIScores snapshot) => snapshot.savedTime + TimeSpan.FromHours(periods * (double)hoursPerActiveProgression).Ticks;
}

using Lumavale.Match3;

namespace Lumavale.Events;

/// <summary>
/// The simulated opponent. From the duel's seed it draws wins that fill the duel's time, and its score is the sum of the wins that lie in the past. So the
/// opponent needn't be stored.
/// </summary>
public sealed class VersusEventAIBehaviour
{
    /// <summary>How the opponent plays against players with at least <see cref="StartAvgLevels"/> levels a day. It needs rows for the attempts 1 and 2.</summary>
    public sealed class AISegment
    {
        public int StartAvgLevels;
        public LevelAttemptChances[] AttemptChanges = [];
    }

    public sealed class LevelAttemptChances
    {
        public int Weight, PointAmount, AttemptNumber;
        public float MinutesTaken;
    }

    public sealed class LevelDifficultyChances
    {
        public int Weight, PointsMultiplier;
        public Match3LevelDifficulty Difficulty;
    }

    /// <summary>One simulated win.</summary>
    public readonly record struct WinResults(LevelDifficultyChances Difficulty, LevelAttemptChances Attempts)
    {
        public int AddedScore => Attempts.PointAmount * Difficulty.PointsMultiplier;
    }

    public AISegment[] aiSegments = [];

    /// <summary>Must have rows for normal and hard levels.</summary>
    public LevelDifficultyChances[] difficultyChances = [];

    float storedAverageLevelsPerDay, eventDurationMinutes;
    WinResults[] wins = [];

    public AISegment CurrentAISegment =>
        aiSegments.OrderByDescending(segment => segment.StartAvgLevels).First(segment => segment.StartAvgLevels <= storedAverageLevelsPerDay);

    public void SetUp(float averageLevelsPerDay, uint seed, float durationMinutes)
    {
        storedAverageLevelsPerDay = averageLevelsPerDay;
        eventDurationMinutes = durationMinutes;
        wins = DrawWins(RandomStream.FromSeed(seed));
    }

    /// <param name="offset">Minutes since the duel began.</param>
    public int CalculateBotScore(float offset)
    {
        int score = 0;
        foreach (var win in WinsAfter(offset)) score += win.AddedScore;
        return score;
    }

    /// <summary>The wins that the opponent has after <paramref name="offset"/> minutes of the duel.</summary>
    public ArraySegment<WinResults> WinsAfter(float offset)
    {
        float left = Math.Min(offset, eventDurationMinutes);
        int count = 0;
        foreach (var win in wins)
        {
            left -= win.Attempts.MinutesTaken;
            if (left < 0) break;
            count++;
        }
        return new(wins, 0, count);
    }

    /// <summary>True when the opponent will get beyond this score, and in which minute of the duel.</summary>
    public bool CalculateBotScoreTimeOffset(int expectedScore, out float minutes)
    {
        minutes = 0;
        int score = 0;
        foreach (var win in wins)
        {
            minutes += win.Attempts.MinutesTaken;
            score += win.AddedScore;
            if (minutes <= eventDurationMinutes && score > expectedScore) return true;
        }
        minutes = eventDurationMinutes;
        return false;
    }

    /// <summary>Draws attempts and difficulties in proportion to their weights, and in random order. The weights of attempts vary by a tenth.</summary>
    WinResults[] DrawWins(RandomStream dice)
    {
        var attempts = CurrentAISegment.AttemptChanges;
        float[] attemptShares = Shares([.. attempts.Select(row => .9f * row.Weight + (1.1f * row.Weight - .9f * row.Weight) * dice.NextFloat())]);
        float[] difficultyShares = Shares([.. difficultyChances.Select(row => (float)row.Weight)]);
        var drawn = new WinResults[(int)MathF.Round(eventDurationMinutes / attempts.Zip(attemptShares, (row, share) => share * row.MinutesTaken).Sum())];

        for (int i = 0; i < drawn.Length; i++) drawn[i] = drawn[i] with { Attempts = AtQuantile(attempts, attemptShares, (i + 1f) / drawn.Length) };
        drawn.Shuffle(dice);
        for (int i = 0; i < drawn.Length; i++)
            drawn[i] = drawn[i] with { Difficulty = AtQuantile(difficultyChances, difficultyShares, (i + 1f) / drawn.Length) };
        drawn.Shuffle(dice);
        if (drawn.Length > 0) drawn[0] = DrawFirstWin(attempts, dice);
        return drawn;

        static float[] Shares(float[] weights) => [.. weights.Select(weight => weight / weights.Sum())];
    }

    /// <summary>Draws a first win that comes early and brings little.</summary>
    WinResults DrawFirstWin(LevelAttemptChances[] attempts, RandomStream dice)
    {
        var first = attempts.First(row => row.AttemptNumber == 1);
        var second = attempts.First(row => row.AttemptNumber == 2);
        var normal = difficultyChances.First(row => row.Difficulty == Match3LevelDifficulty.normal);
        if (dice.NextFloat() * (first.Weight + second.Weight) <= first.Weight) return new WinResults(normal, first);
        var hard = difficultyChances.First(row => row.Difficulty == Match3LevelDifficulty.hard);
        return new WinResults(dice.NextFloat() * (normal.Weight + hard.Weight) <= normal.Weight ? normal : hard, second);
    }

    static T AtQuantile<T>(T[] rows, float[] shares, float quantile)
    {
        float sum = 0;
        for (int i = rows.Length - 1; i > 0; i--)
        {
            sum += shares[i];
            if (quantile <= sum) return rows[i];
        }
        return rows[0];
    }
}

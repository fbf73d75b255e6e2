using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>How often the ordinary player should win a level, in per cent.</summary>
public static class WinTarget
{
    public const int Band = 8;

    /// <summary>Beyond the main track levels count as its last.</summary>
    public static int Of(Match3Level level)
    {
        int number = level.Key.StartsWith("levels/main/", StringComparison.Ordinal) ? int.Parse(Path.GetFileName(level.Key)) : int.MaxValue;
        int stage = number <= 50 ? 0 : number <= 100 ? 1 : 2;
        if (number <= 10) return 98;
        return level.Difficulty switch
        {
            Match3LevelDifficulty.hard => 70 - 5 * stage,
            Match3LevelDifficulty.superHard => 55 - 5 * stage,
            _ when ShowsSomethingNew(level, number) => 92,
            _ => ((int[])[87, 80, 75])[stage],
        };
    }

    /// <summary>After level 20 just those levels are kept out of the endless mode.</summary>
    static bool ShowsSomethingNew(Match3Level level, int number) =>
        number <= 20 ? number is 11 or 13 or 16 or 18 : level.EndlessModeLevelChainDifficulty == EndlessModeLevelChainDifficulties.ignore;
}

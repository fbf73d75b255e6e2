using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>How often a level should be won, in per cent: by the ordinary player, unless something else is said.</summary>
public static class WinTarget
{
    public const int Band = 8;

    /// <summary>The first levels are there to be won, also by somebody who doesn't know yet what a power-up is for. Later ones ask nothing of a newcomer.</summary>
    public static int LeastOfNewcomer(Match3Level level) => NumberOf(level) switch
    {
        <= 6 => 95,
        <= 10 => 85,
        _ => 0,
    };

    public static int Of(Match3Level level)
    {
        int number = NumberOf(level);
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

    /// <summary>Beyond the main track levels count as its last.</summary>
    static int NumberOf(Match3Level level) =>
        level.Key.StartsWith("levels/main/", StringComparison.Ordinal) && int.TryParse(Path.GetFileName(level.Key), out int number) ? number : int.MaxValue;

    /// <summary>After level 20 just those levels are kept out of the endless mode.</summary>
    static bool ShowsSomethingNew(Match3Level level, int number) =>
        number <= 20 ? number is 11 or 13 or 16 or 18 : level.EndlessModeLevelChainDifficulty == EndlessModeLevelChainDifficulties.ignore;
}

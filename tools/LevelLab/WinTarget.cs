using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>The share of games that should be won in a level, in per cent. It is meant for the ordinary player, unless the name says otherwise.</summary>
public static class WinTarget
{
    /// <summary>Largest difference from the target, in points of per cent.</summary>
    public const int Band = 8;

    /// <summary>The smallest share for a newcomer; 0 for no limit. Even players who don't know power-ups yet should win the first levels.</summary>
    public static int LeastOfNewcomer(Match3Level level) => NumberOf(level) switch
    {
        <= 6 => 95,
        <= 10 => 85,
        _ => 0,
    };

    public static int Of(Match3Level level)
    {
        int number = NumberOf(level);
        int stage = number <= 50 ? 0
            : number <= 100 ? 1
            : 2;
        if (number <= 10) return 98;
        return level.Difficulty switch
        {
            Match3LevelDifficulty.hard => 70 - 5 * stage,
            Match3LevelDifficulty.superHard => 55 - 5 * stage,
            _ when ShowsSomethingNew(level, number) => 92,
            _ => ((int[])[87, 80, 75])[stage],
        };
    }

    /// <summary>The level's number in the main track; the largest number for all other levels.</summary>
    static int NumberOf(Match3Level level) =>
        level.Key.StartsWith("levels/main/", StringComparison.Ordinal) && int.TryParse(Path.GetFileName(level.Key), out int number) ? number : int.MaxValue;

    /// <summary>True for a level that introduces something new. After level 20, these are the levels that the endless mode leaves out.</summary>
    static bool ShowsSomethingNew(Match3Level level, int number) =>
        number <= 20 ? number is 11 or 13 or 16 or 18 : level.EndlessModeLevelChainDifficulty == EndlessModeLevelChainDifficulties.ignore;
}

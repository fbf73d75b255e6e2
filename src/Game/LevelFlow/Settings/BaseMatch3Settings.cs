using System.Diagnostics.CodeAnalysis;
using Lumavale.Match3;

namespace Lumavale.LevelFlow;

/// <summary>The match-3 settings of the game: those that the engine reads, and the tables of lives, rewards, continues, boosters and streaks.</summary>
public abstract class BaseMatch3Settings : CoreMatch3Settings
{
    /// <summary>The settings of the running game; an error before they are registered.</summary>
    public static new BaseMatch3Settings Instance => (BaseMatch3Settings)CoreMatch3Settings.Instance;

    public abstract Match3DifficultySettings[] LevelDifficultySettings { get; set; }

    /// <summary>What each level of a win streak adds to the next start, the first one first.</summary>
    public abstract Match3WinStreakSettings[] WinStreakRewards { get; set; }

    public abstract Match3LoseStreakSettings[] LoseStreakSettings { get; set; }

    /// <summary>One for each continue of a level; the last for all further ones.</summary>
    public abstract Match3ContinueSettings[] ContinueSettings { get; set; }

    public abstract Match3BoosterSettings[] BoosterSettings { get; set; }
    public abstract Match3BombSettings BombSettings { get; set; }
    public abstract Match3BoosterUnlockSettings[] BoosterUnlockSettings { get; set; }
    public abstract Match3ObstacleUnlockSettings[] ObstacleUnlockSettings { get; set; }
    public abstract int MaxRechargeableLives { get; set; }

    /// <summary>Seconds for one life to come back.</summary>
    public abstract int LifeRechargeTime { get; set; }

    /// <summary>What a player without a backend pays for all lives.</summary>
    public abstract uint LifeRechargeCost { get; set; }

    public abstract int CompleteLevelCoins { get; set; }

    /// <summary>In the bonus at the end of a level so many moves that are left make a power-up.</summary>
    public abstract int TurnsPerEORBomb { get; set; }

    /// <summary>The first level at which a win streak counts.</summary>
    public abstract int WinStreakUnlockLevel { get; set; }

    /// <summary>
    /// In the bonus at the end of a level each spawner gives so many pieces of any colour, for so many seconds; then only colours that are
    /// rare around the new piece.
    /// </summary>
    public abstract int EorSpawnerMaxNormalSpawns { get; set; }

    public abstract float EorSpawnerMaxNormalSpawnTime { get; set; }

    /// <summary>How far "around" reaches to each side, and how many pieces of one colour may stand there.</summary>
    public abstract int EorSpawnerAreaCheck { get; set; }

    public abstract int EorSpawnerMaxDensity { get; set; }

    public Match3BoosterSettings GetBoosterSettings(string boosterId) =>
        Array.Find(BoosterSettings, settings => settings.BoosterId == boosterId)
        ?? throw new InvalidOperationException("Failed to find booster settings for booster: " + boosterId);

    public Match3DifficultySettings GetDifficultySettings(Match3LevelDifficulty difficulty) =>
        Array.Find(LevelDifficultySettings, settings => settings.Difficulty == difficulty)
        ?? throw new InvalidOperationException($"Failed to find difficulty settings for difficulty: {difficulty}");

    public Match3ContinueSettings GetContinueSettings(int continuesUsed) => ContinueSettings[Math.Min(continuesUsed, ContinueSettings.Length - 1)];

    /// <summary>The first tier is 1; those beyond the table are like its last.</summary>
    public Match3WinStreakSettings GetWinStreakRewardForTier(int streakTier)
    {
        if (streakTier == 0) throw new InvalidOperationException("No win streak!");
        if (WinStreakRewards.Length == 0) throw new InvalidOperationException("No win streak settings found!");
        return WinStreakRewards[Math.Min(streakTier, WinStreakRewards.Length) - 1];
    }

    public bool GetBoosterUnlockedForLevel(int level, [NotNullWhen(true)] out Match3BoosterUnlockSettings? unlock) =>
        (unlock = GetBoostersUnlockedForLevel(level).FirstOrDefault()) != null;

    public List<Match3BoosterUnlockSettings> GetBoostersUnlockedForLevel(int level) => [.. BoosterUnlockSettings.Where(unlock => unlock.UnlockLevel == level)];

    public bool GetObstacleSettingsForObstacleType(string obstacleType, [NotNullWhen(true)] out Match3ObstacleUnlockSettings? settings) =>
        (settings = Array.Find(ObstacleUnlockSettings, obstacle => obstacle.ObstacleId == obstacleType)) != null;
}

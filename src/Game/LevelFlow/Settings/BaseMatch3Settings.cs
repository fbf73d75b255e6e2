using System.Diagnostics.CodeAnalysis;
using Lumavale.Match3;

namespace Lumavale.LevelFlow;

/// <summary>The match-3 settings of the game: those that the board reads, and the tables of lives, rewards, continues, boosters and streaks.</summary>
public abstract class BaseMatch3Settings : CoreMatch3Settings
{
    /// <summary>The settings of the running game. Throws before they are registered.</summary>
    public static new BaseMatch3Settings Instance => (BaseMatch3Settings)CoreMatch3Settings.Instance;

    public abstract Match3DifficultySettings[] LevelDifficultySettings { get; set; }

    /// <summary>What a win streak brings into a level: one entry for each level won, all added up.</summary>
    public abstract Match3WinStreakSettings[] WinStreakRewards { get; set; }

    public abstract Match3LoseStreakSettings[] LoseStreakSettings { get; set; }

    /// <summary>One entry for each continue of a level. The last one is also for all further continues.</summary>
    public abstract Match3ContinueSettings[] ContinueSettings { get; set; }

    public abstract Match3BoosterSettings[] BoosterSettings { get; set; }
    public abstract Match3BombSettings BombSettings { get; set; }
    public abstract Match3BoosterUnlockSettings[] BoosterUnlockSettings { get; set; }
    public abstract Match3ObstacleUnlockSettings[] ObstacleUnlockSettings { get; set; }
    public abstract int MaxRechargeableLives { get; set; }

    /// <summary>Seconds until one life comes back.</summary>
    public abstract int LifeRechargeTime { get; set; }

    /// <summary>Price of all lives, in coins, for a player without a backend. All others pay what PNL_OutOfLives says.</summary>
    public abstract uint LifeRechargeCost { get; set; }

    /// <summary>Coins for each won level, whatever its difficulty.</summary>
    public abstract int CompleteLevelCoins { get; set; }

    /// <summary>Number of unused moves that make one power-up, in the bonus at the end of a level.</summary>
    public abstract int TurnsPerEORBomb { get; set; }

    /// <summary>The first level in which a win streak counts.</summary>
    public abstract int WinStreakUnlockLevel { get; set; }

    /// <summary>
    /// Number of random pieces that each spawner may give in the bonus at the end of a level. Afterwards it only gives colours that are rare around the new
    /// piece.
    /// </summary>
    public abstract int EorSpawnerMaxNormalSpawns { get; set; }

    /// <summary>Seconds after which spawners give only rare colours in any case.</summary>
    public abstract float EorSpawnerMaxNormalSpawnTime { get; set; }

    /// <summary>Number of cells to each side of the new piece in which colours are counted.</summary>
    public abstract int EorSpawnerAreaCheck { get; set; }

    /// <summary>Number of pieces of one colour in these cells at which the colour is no longer rare.</summary>
    public abstract int EorSpawnerMaxDensity { get; set; }

    public Match3BoosterSettings GetBoosterSettings(string boosterId) =>
        Array.Find(BoosterSettings, settings => settings.BoosterId == boosterId)
        ?? throw new InvalidOperationException("Failed to find booster settings for booster: " + boosterId);

    public Match3DifficultySettings GetDifficultySettings(Match3LevelDifficulty difficulty) =>
        Array.Find(LevelDifficultySettings, settings => settings.Difficulty == difficulty)
        ?? throw new InvalidOperationException($"Failed to find difficulty settings for difficulty: {difficulty}");

    public Match3ContinueSettings GetContinueSettings(int continuesUsed) => ContinueSettings[Math.Min(continuesUsed, ContinueSettings.Length - 1)];

    /// <summary>The first tier is 1. A tier beyond the table is like its last one.</summary>
    public Match3WinStreakSettings GetWinStreakRewardForTier(int streakTier)
    {
        if (streakTier == 0) throw new InvalidOperationException("No win streak!");
        if (WinStreakRewards.Length == 0) throw new InvalidOperationException("No win streak settings found!");
        return WinStreakRewards[Math.Min(streakTier, WinStreakRewards.Length) - 1];
    }

    public bool GetBoosterUnlockedForLevel(int level, [NotNullWhen(true)] out Match3BoosterUnlockSettings? unlock)
    {
        unlock = GetBoostersUnlockedForLevel(level).FirstOrDefault();
        return unlock != null;
    }

    public List<Match3BoosterUnlockSettings> GetBoostersUnlockedForLevel(int level) => [.. BoosterUnlockSettings.Where(unlock => unlock.UnlockLevel == level)];

    public bool GetObstacleSettingsForObstacleType(string obstacleType, [NotNullWhen(true)] out Match3ObstacleUnlockSettings? settings)
    {
        settings = Array.Find(ObstacleUnlockSettings, obstacle => obstacle.ObstacleId == obstacleType);
        return settings != null;
    }
}

using Lumavale.Match3;

namespace Lumavale.LevelFlow;

/// <summary>The match-3 settings of the game: those that the engine reads, and the tables of power-ups, boosters and streaks.</summary>
public class BaseMatch3Settings : CoreMatch3Settings
{
    /// <summary>The settings of the running game; an error before they are registered.</summary>
    public static new BaseMatch3Settings Instance => (BaseMatch3Settings)CoreMatch3Settings.Instance;

    public Match3BombSettings BombSettings { get; set; } = new();

    public Match3BoosterSettings[] BoosterSettings { get; set; } = [];

    public Match3BoosterUnlockSettings[] BoosterUnlockSettings { get; set; } = [];

    /// <summary>What each level of a win streak adds to the next start, the first one first.</summary>
    public Match3WinStreakSettings[] WinStreakRewards { get; set; } = [];

    /// <summary>The first level at which a win streak counts.</summary>
    public int WinStreakUnlockLevel { get; set; } = 32;

    /// <summary>In the bonus at the end of a level so many moves that are left make a power-up.</summary>
    public int TurnsPerEORBomb { get; set; } = 3;

    /// <summary>
    /// In the bonus at the end of a level each spawner gives so many pieces of any colour, for so many seconds; then only colours that are
    /// rare around the new piece.
    /// </summary>
    public int EorSpawnerMaxNormalSpawns { get; set; } = 5;

    public float EorSpawnerMaxNormalSpawnTime { get; set; } = 2;

    /// <summary>How far "around" reaches to each side, and how many pieces of one colour may stand there.</summary>
    public int EorSpawnerAreaCheck { get; set; } = 2;

    public int EorSpawnerMaxDensity { get; set; } = 4;

    public Match3BoosterSettings GetBoosterSettings(string boosterId) =>
        Array.Find(BoosterSettings, settings => settings.BoosterId == boosterId)
        ?? throw new InvalidOperationException("Failed to find booster settings for booster: " + boosterId);
}

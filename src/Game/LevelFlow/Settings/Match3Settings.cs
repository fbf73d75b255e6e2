/*
 * Gives the settings of BaseMatch3Settings values that can be set, so that code can read them
 * through the base type. What isn't authored keeps the default from here: the arrays start empty,
 * not null, and the bombs start with the defaults of Match3BombSettings.
 */
namespace Lumavale.LevelFlow;

/// <summary>The settings as they are authored.</summary>
public sealed class Match3Settings : BaseMatch3Settings
{
    /// <summary>
    /// Has no default, like LifeRechargeTime: both stay 0 until they are set.
    /// </summary>
    public override int MaxRechargeableLives { get; set; }
    public override int LifeRechargeTime { get; set; }
    public override uint LifeRechargeCost { get; set; } = 100;
    public override int CompleteLevelCoins { get; set; } = 300;
    public override int TurnsPerEORBomb { get; set; } = 3;
    public override int WinStreakUnlockLevel { get; set; } = 32;
    /// <summary>
    /// Empty until set, so a search by difficulty must allow for no match.
    /// </summary>
    public override Match3DifficultySettings[] LevelDifficultySettings { get; set; } = [];
    public override Match3WinStreakSettings[] WinStreakRewards { get; set; } = [];
    public override Match3LoseStreakSettings[] LoseStreakSettings { get; set; } = [];
    public override Match3ContinueSettings[] ContinueSettings { get; set; } = [];
    public override Match3BoosterSettings[] BoosterSettings { get; set; } = [];
    public override Match3BombSettings BombSettings { get; set; } = new();
    public override Match3BoosterUnlockSettings[] BoosterUnlockSettings { get; set; } = [];
    public override Match3ObstacleUnlockSettings[] ObstacleUnlockSettings { get; set; } = [];
    public override float EorSpawnerMaxNormalSpawnTime { get; set; } = 2;
    public override int EorSpawnerMaxNormalSpawns { get; set; } = 5;
    public override int EorSpawnerAreaCheck { get; set; } = 2;
    public override int EorSpawnerMaxDensity { get; set; } = 4;
}

namespace Lumavale.Match3;

/// <summary>How far levels may adapt to their player. DLD stands for dynamic level difficulty.</summary>
public sealed class GlobalDLDSettings
{
    public bool DLDSystemEnabled { get; set; } = true;

    public bool DifficultyDecreaseEnabled { get; set; } = true;

    /// <summary>Number of colours whose weight changes when a level is eased.</summary>
    public int EasyReductionColourCount { get; set; } = 2;

    /// <summary>The share by which the weight of these colours changes.</summary>
    public float EasySpawnRateIncrease { get; set; } = 0.3f;

    /// <summary>
    /// True when easing makes the rarest colours rarer, and players who come back after a while get help at once. False when it makes the commonest colours
    /// commoner.
    /// </summary>
    public bool UseV2Decrease { get; set; }

    /// <summary>Days away after which levels are as hard as usual; with <see cref="UseV2Decrease"/> the player also gets help.</summary>
    public int V2DecreaseAbsentDays { get; set; } = 7;

    /// <summary>Number of levels in which players who come back get help.</summary>
    public int V2DecreaseAbsentFreeLevels { get; set; } = 3;

    /// <summary>Number of moves that are added in each of these levels.</summary>
    public int V2DecreaseAbsentExtraMoves { get; set; } = 5;

    /// <summary>Number of moves for which a level stays eased; 0 for the rest of the level.</summary>
    public int EasyModeMoves { get; set; }

    /// <summary>Has no effect: a harder level stays so to its end.</summary>
    public int HardModeMoves { get; set; } = 4;

    public bool DifficultyIncreaseEnabled { get; set; } = true;

    /// <summary>Seconds for which the neighbours of a new piece avoid its colour.</summary>
    public float DifficultyIncreaseSpawnerTime { get; set; } = 0.15f;

    /// <summary>The steps by which levels get harder while the player wins, in order.</summary>
    public DifficultyIncreaseStep[] DifficultyIncreaseSteps { get; set; } = [];
}

public sealed class DifficultyIncreaseStep
{
    /// <summary>The chance that a new piece blocks its colour for the next ones, from 0 to 1.</summary>
    public float DifficultyIncreaseSpawnerChance { get; set; } = 0.7f;
}

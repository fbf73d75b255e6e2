namespace Lumavale.Match3;

/// <summary>How far levels may follow the player. DLD: dynamic level difficulty.</summary>
public sealed class GlobalDLDSettings
{
    public bool DLDSystemEnabled { get; set; } = true;

    public bool DifficultyDecreaseEnabled { get; set; } = true;

    /// <summary>An easing changes the weight of so many colours.</summary>
    public int EasyReductionColourCount { get; set; } = 2;

    /// <summary>By this share.</summary>
    public float EasySpawnRateIncrease { get; set; } = 0.3f;

    /// <summary>An easing makes the rarest colours rarer, instead of the commonest commoner; and players who come back get some for nothing.</summary>
    public bool UseV2Decrease { get; set; }

    /// <summary>Who was away for so many days gets so many easings, and so many more moves while they last.</summary>
    public int V2DecreaseAbsentDays { get; set; } = 7;

    public int V2DecreaseAbsentFreeLevels { get; set; } = 3;

    public int V2DecreaseAbsentExtraMoves { get; set; } = 5;

    /// <summary>How many moves an easing lasts; 0 for the rest of the level.</summary>
    public int EasyModeMoves { get; set; }

    public int HardModeMoves { get; set; } = 4;

    public bool DifficultyIncreaseEnabled { get; set; } = true;

    /// <summary>For how many seconds the neighbours of a new piece avoid its colour.</summary>
    public float DifficultyIncreaseSpawnerTime { get; set; } = 0.15f;

    /// <summary>What winning streaks lead to, one step after the other.</summary>
    public DifficultyIncreaseStep[] DifficultyIncreaseSteps { get; set; } = [];
}

public sealed class DifficultyIncreaseStep
{
    /// <summary>How often a new piece keeps its colour from the next ones.</summary>
    public float DifficultyIncreaseSpawnerChance { get; set; } = 0.7f;
}

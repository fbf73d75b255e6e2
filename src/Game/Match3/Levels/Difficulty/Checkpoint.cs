namespace Lumavale.Match3;

/// <summary>How much of its goals a level should have behind it when so much of its moves is used. All are shares.</summary>
public sealed class Checkpoint
{
    /// <summary>Who lags by more than this gets help.</summary>
    public float ActionThreshold { get; set; } = 0.05f;

    public float TurnPercentage { get; set; } = 0.1f;

    public float ExpectedGoalCompletion { get; set; } = 0.1f;
}

/// <summary>A checkpoint that was passed, as the analytics report it.</summary>
/// <param name="CGP">The share of the goals that was done.</param>
/// <param name="CheckpointID">From 1.</param>
/// <param name="CellsGem">Coloured pieces for each cell of plain floor.</param>
public sealed record CheckpointInfo(
    Checkpoint Checkpoint, float CGP, int CheckpointID, float CellsGem, string DifficultyMod, string PotentialDifficultyMod, int RemainingTurns);

namespace Lumavale.Match3;

/// <summary>How much of its goals a level should have done when a part of its moves is used. All values are shares, from 0 to 1.</summary>
public sealed class Checkpoint
{
    /// <summary>Players who lag behind by more than this get help.</summary>
    public float ActionThreshold { get; set; } = 0.05f;

    public float TurnPercentage { get; set; } = 0.1f;

    public float ExpectedGoalCompletion { get; set; } = 0.1f;
}

/// <summary>A checkpoint that was passed, as the analytics report it.</summary>
/// <param name="CGP">The share of the goals that was done.</param>
/// <param name="CheckpointID">Number of the checkpoint, from 1.</param>
/// <param name="CellsGem">Number of coloured pieces for each cell of plain floor.</param>
public sealed record CheckpointInfo(
    Checkpoint Checkpoint, float CGP, int CheckpointID, float CellsGem, string DifficultyMod, string PotentialDifficultyMod, int RemainingTurns);

namespace Lumavale.LevelFlow;

public sealed class Match3LoseStreakSettings
{
    /// <summary>Number of levels lost in a row.</summary>
    public int LoseNumber { get; set; }

    /// <summary>Number of moves that are added to the moves of a continue.</summary>
    public int ExtraMoves { get; set; }
}

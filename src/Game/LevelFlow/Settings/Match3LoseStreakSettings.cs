namespace Lumavale.LevelFlow;

public sealed class Match3LoseStreakSettings
{
    /// <summary>Levels lost in a row.</summary>
    public int LoseNumber { get; set; }

    /// <summary>On top of those of each continue.</summary>
    public int ExtraMoves { get; set; }
}

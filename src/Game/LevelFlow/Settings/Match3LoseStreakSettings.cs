namespace Lumavale.LevelFlow;

public sealed class Match3LoseStreakSettings
{
    /// <summary>Levels lost in a row.</summary>
    [AtLeast(0)]
    public required int LoseNumber { get; set; }

    /// <summary>On top of those of each continue.</summary>
    [AtLeast(0)]
    public int ExtraMoves { get; set; }
}

namespace Lumavale.Match3;

/// <summary>What the dynamic difficulty may do in a range of levels.</summary>
public sealed class LevelProfile
{
    public int StartLevel { get; set; }

    public int EndLevel { get; set; }

    /// <summary>Number of levels won in a row before they become harder.</summary>
    public int RequiredWinStreak { get; set; } = 1;

    public bool DifficultyIncreaseEnabled { get; set; } = true;

    public bool DifficultyDecreaseEnabled { get; set; } = true;
}

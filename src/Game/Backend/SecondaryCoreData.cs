namespace Lumavale.Backend;

/// <summary>What the backend keeps of a player's way through the levels, for the dynamic difficulty.</summary>
public sealed class SecondaryCoreData
{
    /// <summary>Rises with levels won in a row; 0 is normal.</summary>
    public int LevelDifficultyIncreaseStep { get; set; }

    /// <summary>The last level was begun and not won.</summary>
    public bool LastMatchWasLoss { get; set; }

    /// <summary>In ticks of UTC; 0: never.</summary>
    public long LastMatchTimestamp { get; set; }

    /// <summary>In so many levels the player gets help for nothing.</summary>
    public int DifficultyEasementBypassCount { get; set; }

    /// <summary>And more moves.</summary>
    public bool DifficultyEasementGiveMoves { get; set; }
}

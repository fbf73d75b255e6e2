using Lumavale.Match3.View;

namespace Lumavale.LevelFlow;

/// <summary>How far the player has come, and what they own.</summary>
public interface IPlayerMatch3Data
{
    /// <summary>The level to be played next; the first is 1.</summary>
    int CurrentMatch3Level { get; }

    /// <summary>Number of attempts at this level in which the player has made a move.</summary>
    int CurrentMatch3LevelAttempts { get; }

    /// <summary>Number of levels won in a row, since the win streak was unlocked.</summary>
    int CurrentStreak { get; set; }

    /// <summary>Number of levels won in a row.</summary>
    int CurrentTotalStreak { get; }

    /// <summary>Number of steps by which wins have made the levels harder.</summary>
    int DifficultyIncreaseStep { get; }

    ControlScheme CurrentControlScheme { get; }
    Lives Lives { get; }
    IEnumerable<IPlayerBoosterItem> Boosters { get; }

    /// <summary>Coins.</summary>
    uint SCCount { get; }

    /// <summary>Stars.</summary>
    uint MetaCurrencyCount { get; }

    /// <summary>
    /// True for each unlocked booster, by <see cref="BoosterTypes.GetBoosterUnlockPositionInArray"/>. Boosters beyond the end of the array are locked.
    /// </summary>
    bool[] BoostersUnlocked { get; }
}

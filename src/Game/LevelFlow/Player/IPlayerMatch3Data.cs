using Lumavale.Match3.View;

namespace Lumavale.LevelFlow;

/// <summary>How far the player has come, and what they own.</summary>
public interface IPlayerMatch3Data
{
    /// <summary>The level to be played next; the first is 1.</summary>
    int CurrentMatch3Level { get; }

    /// <summary>How often the player has made a first move in this level.</summary>
    int CurrentMatch3LevelAttempts { get; }

    /// <summary>Levels won in a row, since the win streak was unlocked.</summary>
    int CurrentStreak { get; set; }

    /// <summary>Levels won in a row.</summary>
    int CurrentTotalStreak { get; }

    int DifficultyIncreaseStep { get; }
    Lives Lives { get; }
    IEnumerable<IPlayerBoosterItem> Boosters { get; }

    /// <summary>Coins.</summary>
    uint SCCount { get; }

    /// <summary>Stars.</summary>
    uint MetaCurrencyCount { get; }

    /// <summary>By <see cref="BoosterTypes.GetBoosterUnlockPositionInArray"/>; what it doesn't reach is locked.</summary>
    bool[] BoostersUnlocked { get; }
}

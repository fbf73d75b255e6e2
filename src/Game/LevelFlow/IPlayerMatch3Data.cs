namespace Lumavale.LevelFlow;

/// <summary>How far the player has come.</summary>
public interface IPlayerMatch3Data
{
    /// <summary>The level to be played next; the first is 1.</summary>
    int CurrentMatch3Level { get; }

    /// <summary>How often the player has begun this level.</summary>
    int CurrentMatch3LevelAttempts { get; }

    /// <summary>Levels won in a row.</summary>
    int CurrentStreak { get; }

    /// <summary>By <see cref="BoosterTypes.GetBoosterUnlockPositionInArray"/>; what it doesn't reach is locked.</summary>
    bool[] BoostersUnlocked { get; }
}

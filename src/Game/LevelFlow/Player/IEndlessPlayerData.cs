namespace Lumavale.LevelFlow;

/// <summary>The record of a player who can play the endless mode.</summary>
public interface IEndlessPlayerData
{
    /// <summary>Number of the player's present round; -1 outside a season.</summary>
    int EndlessModeRound { get; }

    bool InEndlessMode { get; }
}

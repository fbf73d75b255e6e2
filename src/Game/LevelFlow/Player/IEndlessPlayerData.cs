namespace Lumavale.LevelFlow;

/// <summary>A player's record that knows the endless mode.</summary>
public interface IEndlessPlayerData
{
    /// <summary>-1 outside a season.</summary>
    int EndlessModeRound { get; }

    bool InEndlessMode { get; }
}

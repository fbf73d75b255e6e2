namespace Lumavale.Events;

/// <summary>How a stage has ended. The counts include the player.</summary>
public interface IPartyQuestStatus
{
    int PreviousStage { get; }
    int PreviousPlayerCount { get; }

    /// <summary>Where those who are left go on, with or without the player.</summary>
    int CurrentStage { get; }

    int CurrentPlayerCount { get; }

    /// <summary>True when it was the last stage, and the prize is being claimed.</summary>
    bool ClaimedReward { get; }

    int FinalCoinsReward { get; }
}

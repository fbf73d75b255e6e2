namespace Lumavale.Events;

/// <summary>How a stage has ended.</summary>
public interface IPartyQuestStatus
{
    int PreviousStage { get; }

    /// <summary>With the player.</summary>
    int PreviousPlayerCount { get; }

    /// <summary>Where those who are left go on, with or without the player.</summary>
    int CurrentStage { get; }

    /// <summary>Those who are left. After a win, the player is one of them.</summary>
    int CurrentPlayerCount { get; }

    /// <summary>True when it was the last stage, and the prize is being claimed.</summary>
    bool ClaimedReward { get; }

    int FinalCoinsReward { get; }
}

namespace Lumavale.Events;

/// <summary>A stage is lost. Already fired at a level's first move; if the level is then won, <see cref="PartyQuestStageCompleted"/> replaces it.</summary>
public readonly record struct PartyQuestStageLost(
    int PreviousStage, int PreviousPlayerCount, int CurrentStage, int CurrentPlayerCount,
    bool ClaimedReward = false, int FinalCoinsReward = 0) : IPartyQuestStatus;

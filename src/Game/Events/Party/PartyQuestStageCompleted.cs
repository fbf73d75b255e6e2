namespace Lumavale.Events;

public readonly record struct PartyQuestStageCompleted(
    int PreviousStage, int PreviousPlayerCount, int CurrentStage, int CurrentPlayerCount, bool ClaimedReward, int FinalCoinsReward) : IPartyQuestStatus;

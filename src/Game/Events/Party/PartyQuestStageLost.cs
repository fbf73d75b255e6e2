namespace Lumavale.Events;

/// <summary>Comes with a level's first move already; a win that follows overrules it.</summary>
public readonly record struct PartyQuestStageLost(
    int PreviousStage, int PreviousPlayerCount, int CurrentStage, int CurrentPlayerCount, bool ClaimedReward = false, int FinalCoinsReward = 0) : IPartyQuestStatus;

namespace Lumavale.Events;

// Events that play sounds, as content/events/party/audio.xml says.

public readonly record struct PartyQuest_QuestStart_NumberIncreaseEvent;

public readonly record struct PartyQuest_QuestStart_NumberHit100Event;

public readonly record struct PartyQuest_QuestStart_MusicStartEvent;

public readonly record struct PartyQuest_Contest_JumpToNewTileEvent;

public readonly record struct PartyQuest_Contest_LandOnNewTileEvent;

public readonly record struct PartyQuest_Contest_FallOffTileEvent;

public readonly record struct PartyQuest_Contest_HitDanceFloorTileEvent;

public readonly record struct PartyQuest_Contest_LevelPanelAnimatesEvent;

public readonly record struct PartyQuest_Contest_PlayersCounterIncrementsDownwardsEvent;

public readonly record struct PartyQuest_Contest_PlayersPanelAnimatesEvent;

public readonly record struct PartyQuest_Reward_RewardPopupEvent;

public readonly record struct PartyQuest_Reward_RewardCounterTickingEvent;

public readonly record struct PartyQuest_Reward_RewardCounterLockedInEvent;

namespace Lumavale.Events;

// Events that play sounds. Several timed events share them, though each is named after only one.

public readonly record struct LotteryEvent_TokenRewardAppear;

public readonly record struct LotteryEvent_TokenRewardBounce;

public readonly record struct LotteryEvent_TokenRewardCollected;

public readonly record struct PartyQuest_Reward_GoldFlyoutEvent;

public readonly record struct VersusEvent_Match3BannerSlideIn;

public readonly record struct VersusEvent_EOR_CongratsAppear;

namespace Lumavale.Events;

// What the board sounds like.

public readonly record struct LotteryEvent_TileReveal;

public readonly record struct LotteryEvent_TileClaimed;

public readonly record struct LotteryEvent_TileFlyoutBegin;

public readonly record struct LotteryEvent_TokenIAPFlyoutAppears;

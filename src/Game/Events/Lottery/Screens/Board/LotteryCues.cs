namespace Lumavale.Events;

// Events that play the board's sounds.

public readonly record struct LotteryEvent_TileReveal;

public readonly record struct LotteryEvent_TileClaimed;

public readonly record struct LotteryEvent_TileFlyoutBegin;

public readonly record struct LotteryEvent_TokenIAPFlyoutAppears;

namespace Lumavale.Events;

/// <summary>What the lottery's rules and screens tell each other.</summary>
public static class LotteryEvents
{
    public const string EVENT_STARTED = nameof(EVENT_STARTED);
    /// <summary>A countdown has run out.</summary>
    public const string EVENT_EXPIRED = nameof(EVENT_EXPIRED);
    /// <summary>The player has left the finished board for good.</summary>
    public const string EVENT_ENDED = nameof(EVENT_ENDED);
    public const string EVENT_REFRESH = nameof(EVENT_REFRESH);
    /// <summary>A developer has wiped the progress.</summary>
    public const string EVENT_RESET = nameof(EVENT_RESET);
    public const string EVENT_TILE_PURCHASE_FAILED = nameof(EVENT_TILE_PURCHASE_FAILED);

    public readonly record struct LotteryEventRefreshed(LotteryEventStates State);

    /// <param name="RewardIndex">As in <see cref="LotteryFind"/>.</param>
    /// <param name="OnClaimedCallback">Must be called when the digging is over, however it ends.</param>
    public readonly record struct LotteryEventTilePurchased(int TileIndex, IILotteryEventTileData TileData, int RewardIndex, Action? OnClaimedCallback);

    /// <param name="RewardIndex">As in <see cref="LotteryFind"/>.</param>
    public readonly record struct LotteryEventTileClaimed(int TileIndex, IILotteryEventTileData TileData, int RewardIndex);

    public readonly record struct LotteryEventDuplicateLetter(int TileIndex, IILotteryEventTileData TileData);

    public readonly record struct LotteryEventIAPOfferPurchased(int TotalTokensGiven);

    public readonly record struct LotteryEventLockInput(bool IsInputLocked);
}

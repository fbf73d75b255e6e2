namespace Lumavale.Events;

/// <summary>What buying a tile has brought.</summary>
/// <param name="RewardIndex">A letter's index in the word; for a picture, the number of pictures that were in its set before.</param>
/// <param name="Coins">Coins paid for a letter that was found before, or for the last picture of a set.</param>
/// <param name="Claim">The claim of these coins. Its result is the player's coins without them.</param>
public readonly record struct LotteryFind(IILotteryEventTileData TileData, int RewardIndex, bool IsDuplicate = false, int Coins = 0, Task<int>? Claim = null);

namespace Lumavale.Events;

/// <summary>What buying a tile has brought.</summary>
/// <param name="RewardIndex">A letter's place in the word; for a picture, how many of its set were there before.</param>
/// <param name="Coins">What it pays: a letter that was there already, or the last picture of a set.</param>
/// <param name="Claim">Brings them, and yields the player's balance without them.</param>
public readonly record struct LotteryFind(IILotteryEventTileData TileData, int RewardIndex, bool IsDuplicate = false, int Coins = 0, Task<int>? Claim = null);

namespace Lumavale.UI;

// These play the sounds of a reward on its way to the player.

public readonly record struct RewardItemAppearEvent;

public readonly record struct RewardItemMoveEvent;

public readonly record struct RewardItemHitEvent;

public readonly record struct CoinAppearEvent;

/// <param name="Step">Number of coins of the same stream that landed before this one. Each plays a higher note.</param>
public readonly record struct CoinHitEvent(int Step);

public readonly record struct DecoGiftboxOpenEvent;

public readonly record struct RaceEvent_GiftboxOpenEvent;

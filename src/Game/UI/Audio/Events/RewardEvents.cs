namespace Lumavale.UI;

// What a reward sounds like on its way to the player.

public readonly record struct RewardItemAppearEvent;

public readonly record struct RewardItemMoveEvent;

public readonly record struct RewardItemHitEvent;

public readonly record struct CoinAppearEvent;

/// <param name="Step">How many of its stream have landed before it: the notes climb.</param>
public readonly record struct CoinHitEvent(int Step);

public readonly record struct DecoGiftboxOpenEvent;

public readonly record struct RaceEvent_GiftboxOpenEvent;

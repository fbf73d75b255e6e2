namespace Lumavale.Screens.Hub;

/// <summary>The player sees how something becomes theirs: so much of a currency or an item, so many times a bundle or a timed item's period.</summary>
public readonly record struct RewardComesHomeEvent(string ItemID, int Amount);

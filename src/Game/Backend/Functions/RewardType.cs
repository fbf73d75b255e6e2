namespace Lumavale.Backend;

/// <summary><c>ItemNoStack</c> is for boosters and lives that are unlimited for a while.</summary>
public enum RewardType { Currency, Item, ItemNoStack }

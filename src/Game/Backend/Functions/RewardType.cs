namespace Lumavale.Backend;

public enum RewardType { Currency, Item, ItemNoStack }

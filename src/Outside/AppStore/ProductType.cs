namespace Lumavale.Outside.AppStore;

public enum ProductType { Consumable, NonConsumable, Subscription }

namespace Lumavale.Events;

public enum EndlessOfferSkin { Default, Halloween, BlackFriday, ValentinesDay }

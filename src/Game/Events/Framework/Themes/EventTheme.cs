namespace Lumavale.Events;

public enum EventTheme { Generic, Christmas }

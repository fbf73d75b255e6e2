namespace Lumavale.Screens.Hub;

/// <summary>The buttons of the navigation bar, from left to right.</summary>
public enum NavButtonType { Store, DailyRush, Home, Wedding, Settings }

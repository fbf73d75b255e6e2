namespace Lumavale.Screens.Level;

/// <summary>The chest of the win streak opens.</summary>
public readonly record struct WinStreakChestOpen;

/// <summary>Power-ups fly off to the board: those from the chest, or those that the player has chosen.</summary>
public readonly record struct WinStreakFlyoutFly;

/// <summary>The power-ups have reached the board.</summary>
public readonly record struct WinStreakFlyoutPlace;

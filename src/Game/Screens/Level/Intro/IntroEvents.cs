namespace Lumavale.Screens.Level;

/// <summary>The chest of the win streak opens.</summary>
public readonly record struct WinStreakChestOpen;

/// <summary>Power-ups set out for the board at the start of a level.</summary>
public readonly record struct WinStreakFlyoutFly;

/// <summary>The power-ups have reached the board.</summary>
public readonly record struct WinStreakFlyoutPlace;

namespace Lumavale.Screens.Level;

/// <summary>A power-up was chosen for the next level.</summary>
public readonly record struct PregamePowerupToggleOnEvent;

/// <summary>The choice of a power-up was taken back.</summary>
public readonly record struct PregamePowerupToggleOffEvent;

/// <summary>The player wants a power-up but has none, and can now buy some.</summary>
public readonly record struct PregamePowerupBuyPopupEvent;

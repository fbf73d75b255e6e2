namespace Lumavale.Screens.Level;

/// <summary>A power-up was chosen for the next level.</summary>
public readonly record struct PregamePowerupToggleOnEvent;

/// <summary>The choice was taken back.</summary>
public readonly record struct PregamePowerupToggleOffEvent;

/// <summary>The player wants one of which none is owned.</summary>
public readonly record struct PregamePowerupBuyPopupEvent;

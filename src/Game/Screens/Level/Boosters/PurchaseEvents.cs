namespace Lumavale.Screens.Level;

/// <summary>The player pays for boosters.</summary>
public readonly record struct PregamePowerupBuyEvent;

/// <summary>The coins were short.</summary>
public readonly record struct PregamePowerupBuyFailEvent;

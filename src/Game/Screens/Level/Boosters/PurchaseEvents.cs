namespace Lumavale.Screens.Level;

/// <summary>The player pays for boosters.</summary>
public readonly record struct PregamePowerupBuyEvent;

/// <summary>The player wanted to buy boosters, but had too few coins.</summary>
public readonly record struct PregamePowerupBuyFailEvent;

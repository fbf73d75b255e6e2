namespace Lumavale.Screens.Level;

public readonly record struct WellDoneScreenAppearEvent;

/// <summary>The card begins to close, and the screen behind it appears.</summary>
public readonly record struct WellDoneScreenDisappearEvent;

public readonly record struct WellDoneFireworkExplodeEvent;

/// <summary>The won stars or trophies begin to fly to their counter.</summary>
public readonly record struct WellDoneStarAppearEvent;

/// <summary>A star or trophy has arrived at its counter.</summary>
public readonly record struct WellDoneStarDestroyEvent;

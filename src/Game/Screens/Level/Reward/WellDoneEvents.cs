namespace Lumavale.Screens.Level;

public readonly record struct WellDoneScreenAppearEvent;

/// <summary>Its veil lifts, and what stands behind it is seen.</summary>
public readonly record struct WellDoneScreenDisappearEvent;

public readonly record struct WellDoneFireworkExplodeEvent;

/// <summary>The won stars set out for their counter.</summary>
public readonly record struct WellDoneStarAppearEvent;

/// <summary>One has arrived.</summary>
public readonly record struct WellDoneStarDestroyEvent;

namespace Lumavale.Screens.Level;

public readonly record struct WellDoneScreenAppearEvent;

public readonly record struct WellDoneFireworkExplodeEvent;

/// <summary>The won stars set out for their counter.</summary>
public readonly record struct WellDoneStarAppearEvent;

/// <summary>One has arrived.</summary>
public readonly record struct WellDoneStarDestroyEvent;

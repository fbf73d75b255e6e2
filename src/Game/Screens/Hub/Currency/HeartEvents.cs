namespace Lumavale.Screens.Hub;

/// <summary>A life has appeared, and will fly to its counter.</summary>
public readonly record struct HeartAppearEvent;

public readonly record struct HeartMoveEvent;

public readonly record struct HeartHitEvent;

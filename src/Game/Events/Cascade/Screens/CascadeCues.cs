namespace Lumavale.Events;

// Events that play the sounds of the cascade's screens.

public readonly record struct ProgressBarFillStartEvent;

public readonly record struct ProgressBarFillFullEvent;

public readonly record struct ProgressBarFillStopEvent;

public readonly record struct LockShakeEvent;

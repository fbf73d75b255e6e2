namespace Lumavale.Events;

// What the cascade's screens are heard by.

public readonly record struct ProgressBarFillStartEvent;

public readonly record struct ProgressBarFillFullEvent;

public readonly record struct ProgressBarFillStopEvent;

public readonly record struct LockShakeEvent;

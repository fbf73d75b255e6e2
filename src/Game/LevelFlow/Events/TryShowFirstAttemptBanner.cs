namespace Lumavale.LevelFlow;

/// <summary>The board has come in. It takes no input until the listener has called back, with or without showing its banner.</summary>
public readonly record struct TryShowFirstAttemptBanner(Action OnBannerClosed);

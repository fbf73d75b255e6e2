namespace Lumavale.LevelFlow;

/// <summary>The board has slid in. It takes no input until a listener has called <see cref="OnBannerClosed"/>, whether or not it has shown a banner.</summary>
public readonly record struct TryShowFirstAttemptBanner(Action OnBannerClosed);

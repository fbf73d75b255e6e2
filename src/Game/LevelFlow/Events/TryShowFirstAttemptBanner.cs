namespace Lumavale.LevelFlow;

/// <summary>The board has slid in. The board takes no input until a listener has called <see cref="OnBannerClosed"/>, with or without a banner.</summary>
public readonly record struct TryShowFirstAttemptBanner(Action OnBannerClosed);

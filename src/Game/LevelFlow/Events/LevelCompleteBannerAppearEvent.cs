namespace Lumavale.LevelFlow;

/// <summary>The level is won, and its callout is about to be shown.</summary>
public readonly record struct LevelCompleteBannerAppearEvent;

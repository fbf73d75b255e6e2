namespace Lumavale.LevelFlow;

/// <summary>The level is won, and its callout comes.</summary>
public readonly record struct LevelCompleteBannerAppearEvent;

namespace Lumavale.Screens.Level;

/// <summary>More moves can be had for an advert.</summary>
public readonly record struct Ads_OutOfMovesOfferAppears;

/// <summary>The moves of a continue set out for the counter.</summary>
public readonly record struct Flyout_ExtraMoves_Appear;

/// <summary>They have arrived.</summary>
public readonly record struct Flyout_ExtraMoves_Ends;

/// <summary>The player is asked whether to try again.</summary>
public readonly record struct OnRetryOpened;

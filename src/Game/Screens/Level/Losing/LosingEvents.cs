namespace Lumavale.Screens.Level;

/// <summary>The player is offered more moves for an advert.</summary>
public readonly record struct Ads_OutOfMovesOfferAppears;

/// <summary>The moves of a continue set out for the counter.</summary>
public readonly record struct Flyout_ExtraMoves_Appear;

/// <summary>The moves of a continue have arrived at the counter.</summary>
public readonly record struct Flyout_ExtraMoves_Ends;

/// <summary>The player is asked whether to try again.</summary>
public readonly record struct OnRetryOpened;

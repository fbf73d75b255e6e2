namespace Lumavale.Screens.Level;

public readonly record struct Match3CalloutShownEvent(int IntensityLevel);

/// <summary>The next callout is the one for a won level.</summary>
public readonly record struct EORSuccessCalloutShownEvent;

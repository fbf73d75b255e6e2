namespace Lumavale.Screens.Level;

public readonly record struct Match3CalloutShownEvent(int IntensityLevel);

/// <summary>The callout that follows is that of a won level.</summary>
public readonly record struct EORSuccessCalloutShownEvent;

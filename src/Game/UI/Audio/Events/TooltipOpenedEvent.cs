namespace Lumavale.UI;

/// <summary>A tooltip has come.</summary>
public readonly record struct TooltipOpenedEvent;

namespace Lumavale.UI;

public readonly record struct TooltipOpenedEvent;

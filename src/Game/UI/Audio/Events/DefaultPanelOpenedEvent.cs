namespace Lumavale.UI;

/// <summary>A panel begins to open that has no sound of its own.</summary>
public readonly record struct DefaultPanelOpenedEvent;

/// <summary>A panel begins to close that has no sound of its own.</summary>
public readonly record struct DefaultPanelClosedEvent;

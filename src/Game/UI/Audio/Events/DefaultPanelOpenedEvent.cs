namespace Lumavale.UI;

/// <summary>A panel without a sound of its own begins to open.</summary>
public readonly record struct DefaultPanelOpenedEvent;

/// <summary>A panel without a sound of its own begins to close.</summary>
public readonly record struct DefaultPanelClosedEvent;

namespace Lumavale.Framework;

/// <summary>The loading panel closes.</summary>
public readonly record struct GameLoadingPanelCloseEvent;

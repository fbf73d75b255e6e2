namespace Lumavale.Screens.Hub;

/// <summary>A task is ticked off on its card.</summary>
public readonly record struct DecoTaskTickEvent;

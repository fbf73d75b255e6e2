namespace Lumavale.Match3.View;

/// <summary>The player sees ivy let go.</summary>
public readonly record struct IvyDestroyedEvent;

namespace Lumavale.Framework;

/// <summary>All services have started.</summary>
public readonly record struct GameStartupCompleteEvent;

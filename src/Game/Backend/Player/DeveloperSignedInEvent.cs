namespace Lumavale.Backend;

/// <summary>The player is a developer: the debug tools may come out.</summary>
public readonly record struct DeveloperSignedInEvent;

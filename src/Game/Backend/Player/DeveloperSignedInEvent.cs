namespace Lumavale.Backend;

/// <summary>The player is a developer, so the debug tools may be shown.</summary>
public readonly record struct DeveloperSignedInEvent;

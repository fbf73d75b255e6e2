namespace Lumavale.Backend;

/// <summary>The backend serves this version of the game no longer, or not yet.</summary>
public sealed class VersionException(string message) : Exception(message);

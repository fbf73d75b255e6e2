namespace Lumavale.Framework;

/// <summary>A login attempt failed with a connection problem.</summary>
public readonly record struct LoginFailedEvent(int secondsSinceFirstAttempt, int attemptCount);

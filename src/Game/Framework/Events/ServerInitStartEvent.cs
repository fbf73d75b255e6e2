namespace Lumavale.Framework;

/// <summary>The backend start-up service begins its essential start-up.</summary>
public readonly record struct ServerInitStartEvent;

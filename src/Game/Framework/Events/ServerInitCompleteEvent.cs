namespace Lumavale.Framework;

/// <summary>The backend start-up service has finished its essential start-up. The time is in seconds.</summary>
public readonly record struct ServerInitCompleteEvent(float InitTime);

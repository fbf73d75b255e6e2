namespace Lumavale.Backend;

/// <summary>Midnight has passed, in UTC and by the server's clock, since the player was last here.</summary>
public readonly record struct NewDayEvent;

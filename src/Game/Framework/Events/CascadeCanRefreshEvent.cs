namespace Lumavale.Framework;

/// <summary>
/// Asks the hub to refresh the timed events: the one called "cascade" has ended, or the store has delivered something that an event may have waited for.
/// The two fields mean nothing.
/// </summary>
public readonly record struct CascadeCanRefreshEvent(string FTUESectionId, int FTUESectionIndex);

namespace Lumavale.Events;

/// <summary>Which instance of an event runs, and how the player stands in it, as analytics gets it.</summary>
/// <param name="pos">The player's place: from 1 in a contest, from 0 on a leaderboard, and 0 in an event without places.</param>
public readonly record struct EventSummary(string eventID, int pos);

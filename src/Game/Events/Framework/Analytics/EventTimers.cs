namespace Lumavale.Events;

/// <summary>An event's times, as analytics gets them.</summary>
/// <param name="timer">How long the instance lasts, or what is left of the duel or the leaderboard that runs in it.</param>
/// <param name="cooldown">What is left of the pause between two duels.</param>
public readonly record struct EventTimers(DateTime endTime, TimeSpan timer, TimeSpan cooldown);

namespace Lumavale.Screens.Hub;

/// <summary>One player of a ranking.</summary>
/// <param name="Avatar">The seed of a rival's look; unused for the player.</param>
/// <param name="IsPlayer">True for the player, false for a rival.</param>
public readonly record struct RankingEntry(string Name, int Score, int Avatar, bool IsPlayer = false);

namespace Lumavale.Screens.Hub;

/// <summary>One player of a ranking.</summary>
/// <param name="Avatar">What a rival's look is made from; the player has their own.</param>
/// <param name="IsPlayer">The one who plays here.</param>
public readonly record struct RankingEntry(string Name, int Score, int Avatar, bool IsPlayer = false);

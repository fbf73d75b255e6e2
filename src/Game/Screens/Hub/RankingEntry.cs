namespace Lumavale.Screens.Hub;

/// <summary>One player of a ranking.</summary>
/// <param name="Avatar">The number of the picture, from 0.</param>
/// <param name="IsPlayer">The one who plays here.</param>
public readonly record struct RankingEntry(string Name, int Score, int Avatar, bool IsPlayer = false);

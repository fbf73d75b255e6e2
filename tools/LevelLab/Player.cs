using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>Picks a move on a copy of the board that knows no pieces that are still to come.</summary>
public delegate AIMove? Player(Match3AI ai, Random chance);

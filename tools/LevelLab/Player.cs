using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>Chooses a move. The AI searches a copy of the board, which doesn't know the pieces that are still to come.</summary>
public delegate AIMove? Player(Match3AI ai, Random chance);

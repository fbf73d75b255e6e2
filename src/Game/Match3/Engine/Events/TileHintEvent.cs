namespace Lumavale.Match3;

/// <summary>The board shows a move to a player who hesitates.</summary>
public readonly record struct TileHintEvent;

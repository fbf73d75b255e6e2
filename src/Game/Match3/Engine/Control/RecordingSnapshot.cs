namespace Lumavale.Match3;

/// <summary>The layout of a board, and the move that the player then made, if any.</summary>
public readonly record struct RecordingSnapshot(string BoardLayout, int BoardLayoutHash, AIMove? Move);

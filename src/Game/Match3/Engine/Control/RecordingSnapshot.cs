namespace Lumavale.Match3;

/// <summary>The layout of a board, and the move that was then made on it; null for a change without a move.</summary>
public readonly record struct RecordingSnapshot(string BoardLayout, int BoardLayoutHash, AIMove? Move);

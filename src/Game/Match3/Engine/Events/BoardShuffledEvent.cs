namespace Lumavale.Match3;

/// <summary>No move was left: all pieces find new places.</summary>
public readonly record struct BoardShuffledEvent;

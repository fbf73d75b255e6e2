namespace Lumavale.Match3;

/// <summary>A wall under the position, or to its right. In a level Y grows upward.</summary>
public record struct LevelWall(BoardPosition Position, bool Horizontal);

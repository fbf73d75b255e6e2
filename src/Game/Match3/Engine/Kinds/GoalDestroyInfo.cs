namespace Lumavale.Match3;

/// <summary>A position whose destruction brings a goal closer, and how urgently.</summary>
public readonly record struct GoalDestroyInfo(BoardPosition Position, int Priority);

namespace Lumavale.Match3;

/// <summary>A position where a hit brings a goal closer. Homing flyers prefer a higher priority.</summary>
public readonly record struct GoalDestroyInfo(BoardPosition Position, int Priority);

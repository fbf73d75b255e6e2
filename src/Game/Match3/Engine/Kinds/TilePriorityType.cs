namespace Lumavale.Match3;

public enum TilePriorityType { None = 0, Low = 1, Medium = 2, High = 3, Highest = 4 }

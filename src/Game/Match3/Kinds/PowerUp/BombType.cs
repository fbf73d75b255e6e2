namespace Lumavale.Match3;

/// <summary>The power-ups. A row bomb clears the row or column that its name tells.</summary>
public enum BombType { Homing = 0, Large = 1, HorizontalRow = 2, VerticalRow = 3, DiscoBall = 4 }

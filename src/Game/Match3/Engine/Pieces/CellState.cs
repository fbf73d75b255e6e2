namespace Lumavale.Match3;

public enum CellState { AtRest = 0, Destroyed = 1 }

namespace Lumavale.Match3;

public enum TileState { AtRest = 0, Falling = 1, Matched = 2, Destroyed = 3, Exploding = 4 }

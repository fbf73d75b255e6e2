namespace Lumavale.Match3;

public enum TileSwapDirection { Horizontal = 0, Vertical = 1 }

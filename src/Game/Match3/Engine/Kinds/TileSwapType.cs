namespace Lumavale.Match3;

/// <summary>Whether pieces of a kind swap: never, with any movable neighbour, or only to make a match.</summary>
public enum TileSwapType { Fixed = 0, SwapAlways = 1, SwapMatch = 2 }

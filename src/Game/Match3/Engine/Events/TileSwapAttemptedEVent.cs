namespace Lumavale.Match3;

public readonly record struct TileSwapAttemptedEVent(TileSwap Swap);

namespace Lumavale.Match3;

/// <summary>A belt carries a tile on by one cell.</summary>
public readonly record struct TileShiftPositionEvent;

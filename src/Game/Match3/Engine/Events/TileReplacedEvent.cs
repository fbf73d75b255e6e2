namespace Lumavale.Match3;

/// <summary>A piece flies from the pot or basket that has made it to the place of another.</summary>
public readonly record struct TileReplacedEvent;

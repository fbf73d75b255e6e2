namespace Lumavale.Match3;

/// <summary><see cref="WasSwap"/> is true when the tile has moved, and false when the player has chosen it or let it go.</summary>
public readonly record struct TileSelectionChangedEvent(bool Selected, BoardPosition TilePosition, string TileName, bool WasSwap);

namespace Lumavale.Match3;

/// <summary>
/// <see cref="WasSwap"/> is false when the player has chosen the tile or let it go. It is true when the tile has moved, or a drag has ended its selection.
/// </summary>
public readonly record struct TileSelectionChangedEvent(bool Selected, BoardPosition TilePosition, string TileName, bool WasSwap);

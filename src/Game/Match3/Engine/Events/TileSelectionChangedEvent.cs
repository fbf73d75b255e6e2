namespace Lumavale.Match3;

public readonly record struct TileSelectionChangedEvent(bool Selected, BoardPosition TilePosition, string TileName, bool WasSwap);

namespace Lumavale.Match3;

public readonly record struct TileSelectedEvent(BoardPosition TilePosition, string TileName, Tile Tile);

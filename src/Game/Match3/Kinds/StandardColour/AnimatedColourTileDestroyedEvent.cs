namespace Lumavale.Match3;

/// <summary>A coloured piece leaves the live board; an obstacle that collects its colour lets it fly there.</summary>
public readonly record struct AnimatedColourTileDestroyedEvent(
    BoardPosition ColourTilePosition, TileColour TileColour, int TileHealth, Tile Tile);

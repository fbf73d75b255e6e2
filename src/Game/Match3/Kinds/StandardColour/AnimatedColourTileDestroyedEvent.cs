namespace Lumavale.Match3;

/// <summary>
/// A coloured piece leaves the live board; an obstacle that collects its colour lets it fly there. <see cref="TileHealth"/> is always 0.
/// </summary>
public readonly record struct AnimatedColourTileDestroyedEvent(
    BoardPosition ColourTilePosition, TileColour TileColour, int TileHealth, Tile Tile);

namespace Lumavale.Match3;

/// <summary>
/// A coloured piece leaves the live board. An obstacle that collects its colour then shows it flying in. <see cref="TileHealth"/> is always 0.
/// </summary>
public readonly record struct AnimatedColourTileDestroyedEvent(
    BoardPosition ColourTilePosition, TileColour TileColour, int TileHealth, Tile Tile);

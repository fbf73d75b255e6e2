namespace Lumavale.Match3;

/// <summary>Grows by one tile after each move that destroyed none.</summary>
public class Jelly_TileArchetype : TileArchetype<Tile>
{
    public required TileFactory JellyTileFactory { get; set; }
}

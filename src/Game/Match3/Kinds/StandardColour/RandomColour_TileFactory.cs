namespace Lumavale.Match3;

/// <summary>A colour that the level spawns, by weight, and if possible none that already stands beside the position.</summary>
public class RandomColour_TileFactory : TileFactory
{
    public StandardColour_TileFactory[] TileFactories { get; set; } = [];

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) => throw new NotImplementedException();
}

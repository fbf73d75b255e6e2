namespace Lumavale.Match3;

/// <summary>A colour by the weights in the entry's parameters.</summary>
public class RandomColourChoice_TileFactory : TileFactory
{
    public StandardColour_TileFactory[] TileFactories { get; set; } = [];

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) => throw new NotImplementedException();
}

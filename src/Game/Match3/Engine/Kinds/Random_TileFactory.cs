namespace Lumavale.Match3;

/// <summary>Lets one of its factories, drawn at random, make each tile. The draw takes one number from the board's random stream.</summary>
public class Random_TileFactory : TileFactory
{
    public required TileFactory?[] TileFactories { get; set; }

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default)
    {
        if (TileFactories is not { Length: > 0 }) throw new InvalidOperationException("Tile factories are null");
        var factory = TileFactories[board.Random.NextInt(TileFactories.Length)]
            ?? throw new InvalidOperationException("Tile factories has a null entry");
        return factory.CreateTile(position, board, entry);
    }
}

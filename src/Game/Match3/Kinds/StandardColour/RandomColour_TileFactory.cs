namespace Lumavale.Match3;

/// <summary>Makes a piece in a colour that the level spawns, drawn by weight. If possible, no neighbour has that colour already.</summary>
public class RandomColour_TileFactory : TileFactory
{
    public StandardColour_TileFactory[] TileFactories { get; set; } = [];

    public override Tile CreateTile(BoardPosition position, BoardState board, LevelTile entry = default) =>
        ChooseFactory(position, board).CreateTile(position, board, entry);

    StandardColour_TileFactory ChooseFactory(BoardPosition position, BoardState board)
    {
        var level = board.LevelProperties;
        var shuffledFactories = TileFactories.ToArray();
        shuffledFactories.Shuffle(board.Random); // the first is taken when neighbours have all the colours
        var levelFactories = Array.FindAll(shuffledFactories, factory => level.SpawnColours.Contains(factory.Colour));
        var freeFactories = Array.FindAll(levelFactories, factory => !TouchesColour(position, factory.Colour, board));
        if (freeFactories.Length == 1) return freeFactories[0];
        if (freeFactories.Length == 0)
            return levelFactories.FirstOrDefault()
                ?? throw new InvalidOperationException("Could not find any tile factory that has an available colour for this level");

        float sum = freeFactories.Sum(Weight);
        float threshold = sum * board.Random.NextFloat();
        float sumSoFar = 0;
        var byWeight = freeFactories.OrderByDescending(Weight).ToArray();
        foreach (var factory in byWeight)
        {
            sumSoFar += Weight(factory);
            if (sumSoFar > threshold) return factory;
        }
        return byWeight[^1];

        float Weight(StandardColour_TileFactory factory) => level.GetSpawnColourAmountAvailable(factory.Colour);
    }

    static bool TouchesColour(BoardPosition position, TileColour colour, BoardState board)
    {
        foreach (var direction in DirectionUtils.Directions)
        {
            if (board.Positioning.TryGetTileAtPosition(DirectionUtils.AddDirection(position, direction), out var tile)
                && tile is StandardColour_Tile neighbour && neighbour.Colour == colour) return true;
        }
        return false;
    }
}

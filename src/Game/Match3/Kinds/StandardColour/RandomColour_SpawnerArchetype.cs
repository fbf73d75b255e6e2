using Lumavale.LevelFlow;

namespace Lumavale.Match3;

/// <summary>
/// Fills the board with coloured pieces by the level's weights. On the board that the player sees, the dynamic difficulty may change them for each piece.
/// In the bonus at the end of a level all colours are equally likely. After a while, none is chosen where it is frequent already, so that the cascades
/// end.
/// </summary>
public sealed partial class RandomColour_SpawnerArchetype : SpawnerArchetype<RandomColour_Spawner>
{
    /// <summary>
    /// Rewrites the weights of the colours for a piece that comes in at the position. The array begins with the commonest colour of the board. Returns
    /// false when the level's own weights hold.
    /// </summary>
    public static Func<BoardPosition, AvailableColour[], bool>? OnDifficultyGetColours { get; set; }

    /// <summary>Called for each colour that the weights have chosen on the live board.</summary>
    public static Action<BoardPosition, TileColour>? OnSpawned { get; set; }

    /// <summary>Factories of the coloured pieces, one for each colour that the game's settings enable.</summary>
    public StandardColour_TileFactory[] TileFactories { get; set; } = [];

    /// <summary>True for boards whose gravity turns: pieces then come in only where the flow begins at the time.</summary>
    public bool OnlyUpstream { get; set; }

    protected override void LevelStart(RandomColour_Spawner spawner, BoardState board) => spawner.ClearPendingSpawns();

    protected override void BoardRest(RandomColour_Spawner spawner, BoardState board) => spawner.ClearPendingSpawns();

    protected override bool CanSpawnTile(RandomColour_Spawner spawner, BoardPosition position, BoardState board) =>
        !OnlyUpstream || (board.Positioning.GetCellAtPosition(position) is { } cell
            && !board.Positioning.CellExistsAtPosition(position - DirectionUtils.GetDirectionVector(cell.Gravity)));

    protected override Tile SpawnTile(RandomColour_Spawner spawner, BoardPosition position, BoardState board)
    {
        spawner.TotalSpawnCount++;
        if (!board.EORActive && spawner.RemovePendingSpawn(board.TickCount, position) is { } planned) return planned.CreateTile(position, board);
        var colour = board.EORActive ? SelectBonusColour(spawner, position, board) : SelectLevelColour(position, board);
        return GetFactory(colour).CreateTile(position, board);
    }

    protected override string DescribeWrongType(Spawner spawner) => $"Invalid spawner type! {spawner}";

    protected override IReadOnlyList<PossibleFactoryContainer> GetPossibleTileFactories(Match3Level level, RandomColour_Spawner spawner) =>
    [.. TileFactories
        .Where(factory => Array.Exists(level.AvailableColourTiles, colour => colour.Colour == factory.Colour && colour.AmountAvailable > 0))
        .Select(factory => new PossibleFactoryContainer(factory, null, 1, ContributionType.Infinite))];

    static TileColour SelectLevelColour(BoardPosition position, BoardState board)
    {
        if (!board.Animates) return SelectRandomColour(board);
        var colours = board.LevelProperties.AvailableTileColours;
        if (OnDifficultyGetColours != null)
        {
            var rewritten = CommonestFirst(board);
            if (OnDifficultyGetColours(position, rewritten)) colours = rewritten;
        }
        var colour = SelectRandomColour(board, colours);
        OnSpawned?.Invoke(position, colour);
        return colour;
    }

    static AvailableColour[] CommonestFirst(BoardState board)
    {
        var counts = new Dictionary<TileColour, int>();
        GameSpecificMatch3Service.GetPopularBoardColours(board, counts, includeDestroyed: true);
        return [.. board.LevelProperties.AvailableTileColours.OrderByDescending(colour => counts.GetValueOrDefault(colour.Colour))];
    }

    static TileColour SelectBonusColour(RandomColour_Spawner spawner, BoardPosition position, BoardState board)
    {
        // On a board that does not animate, frequent colours are avoided from the start, so that the cascades end soon.
        var settings = board.Animates ? BaseMatch3Settings.Instance : null;
        if (spawner.EORSpawns < settings?.EorSpawnerMaxNormalSpawns
            && Time.UnscaledNow < GameSpecificMatch3Service.EoRStartedTime + settings.EorSpawnerMaxNormalSpawnTime)
        {
            spawner.EORSpawns++;
            return SelectRandomColour(board); // in the bonus any colour is equally likely, whatever the level says
        }

        int area = settings?.EorSpawnerAreaCheck ?? 2;
        int density = settings?.EorSpawnerMaxDensity ?? 3;
        var rare = TileColourUtils.AllColours.Where(colour => CountAround(colour, position, area, board) < density).ToArray();
        return rare.Length > 0 ? rare[board.SpawnerRandom.NextInt(rare.Length)] : SelectRandomColour(board);
    }

    static int CountAround(TileColour colour, BoardPosition position, int area, BoardState board)
    {
        int count = 0;
        for (int x = position.X - area; x <= position.X + area; x++)
        {
            for (int y = position.Y - area; y <= position.Y + area; y++)
                if (board.Positioning.TryGetTileAtPosition((x, y), out var tile) && tile is StandardColour_Tile piece && piece.Colour == colour) count++;
        }
        return count;
    }

    StandardColour_TileFactory GetFactory(TileColour colour) =>
        Array.Find(TileFactories, factory => factory.Colour == colour)
        ?? throw new InvalidOperationException("Tile factories has not been set for colour: " + colour);
}

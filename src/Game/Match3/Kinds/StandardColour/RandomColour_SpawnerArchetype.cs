namespace Lumavale.Match3;

/// <summary>Fills the board with coloured pieces by the level's weights.</summary>
public sealed partial class RandomColour_SpawnerArchetype : SpawnerArchetype<RandomColour_Spawner>
{
    /// <summary>One for each colour that the game's settings enable.</summary>
    public StandardColour_TileFactory[] TileFactories { get; set; } = [];

    protected override void LevelStart(RandomColour_Spawner spawner, BoardState board) => spawner.ClearPendingSpawns();

    protected override void BoardRest(RandomColour_Spawner spawner, BoardState board) => spawner.ClearPendingSpawns();

    protected override bool CanSpawnTile(RandomColour_Spawner spawner, BoardPosition position, BoardState board) => true;

    protected override Tile SpawnTile(RandomColour_Spawner spawner, BoardPosition position, BoardState board)
    {
        spawner.TotalSpawnCount++;
        return GetFactory(SelectRandomColour(board)).CreateTile(position, board);
    }

    protected override IReadOnlyList<PossibleFactoryContainer> GetPossibleTileFactories(Match3Level level, RandomColour_Spawner spawner) =>
    [.. TileFactories
        .Where(factory => Array.Exists(level.AvailableColourTiles, colour => colour.Colour == factory.Colour && colour.AmountAvailable > 0))
        .Select(factory => new PossibleFactoryContainer(factory, null, 1, ContributionType.Infinite))];

    StandardColour_TileFactory GetFactory(TileColour colour) =>
        Array.Find(TileFactories, factory => factory.Colour == colour)
        ?? throw new InvalidOperationException("Tile factories has not been set for colour: " + colour);
}

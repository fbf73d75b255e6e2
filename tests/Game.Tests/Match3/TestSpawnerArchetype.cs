namespace Lumavale.Match3;

/// <summary>Gives coloured pieces by chance out of the first few colours.</summary>
sealed class TestSpawnerArchetype(int colours) : SpawnerArchetype<Spawner>
{
    public static Spawner CreateSpawner(int width, int colours) => new()
    {
        SpawnerArchetype = new TestSpawnerArchetype(colours),
        EntryRegions = new() { Points = [.. Enumerable.Range(0, width).Select(x => new BoardPosition(x, 0))] },
    };

    protected override IReadOnlyList<PossibleFactoryContainer> GetPossibleTileFactories(Match3Level level, Spawner spawner) => [];

    protected override bool CanSpawnTile(Spawner spawner, BoardPosition position, BoardState board) => true;

    protected override Tile SpawnTile(Spawner spawner, BoardPosition position, BoardState board) =>
        TestBoard.Colours[board.SpawnerRandom.NextInt(colours)].CreateTile(position, board);
}

namespace Lumavale.Match3;

/// <summary>Always gives tiles of one factory.</summary>
public sealed class Standard_SpawnerArchetype : SpawnerArchetype<Spawner>
{
    public TileFactory? TileFactory { get; set; }

    public override IReadOnlyList<PossibleFactoryContainer> GetPossibleFactories(Match3Level level, Spawner spawner) =>
        throw new NotImplementedException();

    protected override bool CanSpawnTile(Spawner spawner, BoardPosition position, BoardState board) => true;

    protected override Tile SpawnTile(Spawner spawner, BoardPosition position, BoardState board) => throw new NotImplementedException();
}

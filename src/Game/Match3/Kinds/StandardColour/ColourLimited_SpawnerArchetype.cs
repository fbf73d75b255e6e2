namespace Lumavale.Match3;

public sealed class ColourLimited_SpawnerArchetype : SpawnerArchetype<ColourLimited_Spawner>
{
    public StandardColour_TileFactory[] TileFactories { get; set; } = [];

    public override IReadOnlyList<PossibleFactoryContainer> GetPossibleFactories(Match3Level level, Spawner spawner) =>
        throw new NotImplementedException();

    protected override bool CanSpawnTile(ColourLimited_Spawner spawner, BoardPosition position, BoardState board) =>
        throw new NotImplementedException();

    protected override Tile SpawnTile(ColourLimited_Spawner spawner, BoardPosition position, BoardState board) =>
        throw new NotImplementedException();
}

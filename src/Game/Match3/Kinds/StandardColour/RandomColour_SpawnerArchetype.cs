namespace Lumavale.Match3;

/// <summary>Fills the board with coloured pieces by the level's weights.</summary>
public sealed class RandomColour_SpawnerArchetype : SpawnerArchetype<RandomColour_Spawner>
{
    /// <summary>One for each colour that the game's settings enable.</summary>
    public StandardColour_TileFactory[] TileFactories { get; set; } = [];

    public override IReadOnlyList<PossibleFactoryContainer> GetPossibleFactories(Match3Level level, Spawner spawner) =>
        throw new NotImplementedException();

    protected override bool CanSpawnTile(RandomColour_Spawner spawner, BoardPosition position, BoardState board) =>
        throw new NotImplementedException();

    protected override Tile SpawnTile(RandomColour_Spawner spawner, BoardPosition position, BoardState board) =>
        throw new NotImplementedException();
}

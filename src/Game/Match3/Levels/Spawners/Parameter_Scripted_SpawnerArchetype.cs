namespace Lumavale.Match3;

public sealed class Parameter_Scripted_SpawnerArchetype : SpawnerArchetype<Parameter_Scripted_Spawner>
{
    protected override IReadOnlyList<PossibleFactoryContainer> GetPossibleTileFactories(Match3Level level, Parameter_Scripted_Spawner spawner) =>
        [.. spawner.PropertyConfigurations.Where(configuration => configuration.Factory != null).Select(configuration =>
            new PossibleFactoryContainer(configuration.Factory, configuration.Preset, 1, ContributionType.MoreThanNeeded))];

    protected override bool CanSpawnTile(Parameter_Scripted_Spawner spawner, BoardPosition position, BoardState board) => spawner.HasAvailableSpawn(board);

    protected override Tile SpawnTile(Parameter_Scripted_Spawner spawner, BoardPosition position, BoardState board)
    {
        var configuration = spawner.GetNextSpawn(board);
        return CreateTile(configuration?.Factory, configuration?.Preset, spawner, position, board);
    }
}

/*
 * Keeps the factory on the archetype itself, so spawners that share it make the same tile and need
 * no progress of their own.
 */
namespace Lumavale.Match3;

/// <summary>Always makes tiles of one factory.</summary>
public sealed class Standard_SpawnerArchetype : SpawnerArchetype<Spawner>
{
    public TileFactory? TileFactory { get; set; }

    protected override IReadOnlyList<PossibleFactoryContainer> GetPossibleTileFactories(Match3Level level, Spawner spawner) =>
        TileFactory == null ? [] : [new(TileFactory, Preset: null, Count: 1, ContributionType.Infinite)];

    protected override bool CanSpawnTile(Spawner spawner, BoardPosition position, BoardState board) => true;

    /// <summary>
    /// The null check comes before the one in CreateTile so that the message names this archetype,
    /// where the factory is set.
    /// </summary>
    protected override Tile SpawnTile(Spawner spawner, BoardPosition position, BoardState board) => CreateTile(
        TileFactory ?? throw new InvalidOperationException($"Tile factory has not been set on: {this}"), null, spawner, position, board);
}

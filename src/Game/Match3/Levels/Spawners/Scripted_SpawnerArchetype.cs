/*
 * Connects the board to a Scripted_Spawner, which holds both the list and the progress; nothing is
 * kept here.
 */
namespace Lumavale.Match3;

public sealed class Scripted_SpawnerArchetype : SpawnerArchetype<Scripted_Spawner>
{
    protected override IReadOnlyList<PossibleFactoryContainer> GetPossibleTileFactories(Match3Level level, Scripted_Spawner spawner) =>
        [.. spawner.SpawnList.Select(factory => new PossibleFactoryContainer(factory, Preset: null, Count: 1, ContributionType.MoreThanNeeded))];

    protected override bool CanSpawnTile(Scripted_Spawner spawner, BoardPosition position, BoardState board) => spawner.HasAvailableSpawn(board);

    /// <summary>
    /// Needs a true CanSpawnTile in the same tick: past the last entry GetNextSpawn returns null,
    /// and CreateTile throws on that.
    /// </summary>
    protected override Tile SpawnTile(Scripted_Spawner spawner, BoardPosition position, BoardState board) =>
        CreateTile(spawner.GetNextSpawn(board), null, spawner, position, board);
}

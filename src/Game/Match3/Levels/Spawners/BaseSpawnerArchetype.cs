namespace Lumavale.Match3;

/// <summary>
/// The rules of a kind of spawner, as the board calls them. Kinds derive from <see cref="SpawnerArchetype{T}"/>. One instance serves all boards, so it never
/// changes during play.
/// </summary>
public abstract class BaseSpawnerArchetype : BaseLoadableMatch3Asset
{
    /// <summary>The class of spawner that the kind works on.</summary>
    public abstract Type GetSpawnerType();

    public abstract void OnLevelStart(Spawner spawner, BoardState board);

    public abstract void OnBoardRest(Spawner spawner, BoardState board);

    public abstract bool CanSpawn(Spawner spawner, BoardPosition position, BoardState board);

    /// <summary>Makes the next tile. Call it only when <see cref="CanSpawn"/> is true.</summary>
    public abstract Tile Spawn(Spawner spawner, BoardPosition position, BoardState board);

    /// <summary>Everything that the spawner may make in a level.</summary>
    public abstract IReadOnlyList<PossibleFactoryContainer> GetPossibleFactories(Match3Level level, Spawner spawner);

    /// <summary>What the tiles that are still to come add to the distance to the goals.</summary>
    public abstract int GetGoalDistanceGlobal(
        Spawner spawner, BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier);
}

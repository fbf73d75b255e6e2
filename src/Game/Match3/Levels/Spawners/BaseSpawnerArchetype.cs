namespace Lumavale.Match3;

/// <summary>
/// The rules of a kind of spawner as the board calls them. A kind derives from <see cref="SpawnerArchetype{T}"/>. Like every kind it is
/// shared by all boards and never changes during play.
/// </summary>
public abstract class BaseSpawnerArchetype : BaseLoadableMatch3Asset
{
    /// <summary>The record class that the kind works on.</summary>
    public abstract Type GetSpawnerType();

    public abstract void OnLevelStart(Spawner spawner, BoardState board);

    public abstract void OnBoardRest(Spawner spawner, BoardState board);

    public abstract bool CanSpawn(Spawner spawner, BoardPosition position, BoardState board);

    /// <summary>Makes the next tile; only after <see cref="CanSpawn"/>.</summary>
    public abstract Tile Spawn(Spawner spawner, BoardPosition position, BoardState board);

    /// <summary>Everything that the spawner may give in a level.</summary>
    public abstract IReadOnlyList<PossibleFactoryContainer> GetPossibleFactories(Match3Level level, Spawner spawner);

    /// <summary>The work towards the goals in tiles that are still to come.</summary>
    public abstract int GetGoalDistanceGlobal(
        Spawner spawner, BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier);
}

namespace Lumavale.Match3;

/// <summary>
/// The base of every kind of spawner: its hooks receive the kind's own record class <typeparamref name="T"/>, and a record of another
/// class is an error.
/// </summary>
public abstract class SpawnerArchetype<T> : BaseSpawnerArchetype where T : Spawner
{
    protected virtual void LevelStart(T spawner, BoardState board) { }

    protected virtual void BoardRest(T spawner, BoardState board) { }

    protected abstract bool CanSpawnTile(T spawner, BoardPosition position, BoardState board);

    protected abstract Tile SpawnTile(T spawner, BoardPosition position, BoardState board);

    protected virtual int GetTileGoalDistanceGlobal(
        T spawner, BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier) => 0;

    /// <summary>A colour by the level's weights or, in the bonus at the end, any enabled one. Takes one number from the spawner stream.</summary>
    protected static TileColour SelectRandomColour(BoardState board) => throw new NotImplementedException();

    public sealed override Type GetSpawnerType() => typeof(T);

    public sealed override void OnLevelStart(Spawner spawner, BoardState board) => LevelStart((T)spawner, board);

    public sealed override void OnBoardRest(Spawner spawner, BoardState board) => BoardRest((T)spawner, board);

    public sealed override bool CanSpawn(Spawner spawner, BoardPosition position, BoardState board) =>
        CanSpawnTile((T)spawner, position, board);

    public sealed override Tile Spawn(Spawner spawner, BoardPosition position, BoardState board) => SpawnTile((T)spawner, position, board);

    public sealed override int GetGoalDistanceGlobal(
        Spawner spawner, BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier) =>
        GetTileGoalDistanceGlobal((T)spawner, board, distances, includeMultiplier);
}

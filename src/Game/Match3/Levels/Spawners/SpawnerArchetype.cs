namespace Lumavale.Match3;

/// <summary>
/// The base class of the kinds of spawner. The hooks get the kind's own class of spawner, <typeparamref name="T"/>; a spawner of another class throws.
/// </summary>
public abstract class SpawnerArchetype<T> : BaseSpawnerArchetype where T : Spawner
{
    protected virtual void LevelStart(T spawner, BoardState board) { }

    protected virtual void BoardRest(T spawner, BoardState board) { }

    protected abstract bool CanSpawnTile(T spawner, BoardPosition position, BoardState board);

    protected abstract Tile SpawnTile(T spawner, BoardPosition position, BoardState board);

    protected abstract IReadOnlyList<PossibleFactoryContainer> GetPossibleTileFactories(Match3Level level, T spawner);

    protected virtual int GetTileGoalDistanceGlobal(
        T spawner, BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier) => 0;

    protected virtual string DescribeWrongType(Spawner spawner) => $"Invalid spawner type, found {spawner} expected {typeof(T).Name}";

    /// <summary>
    /// A random colour by the level's weights or, in the bonus at the end of a level, any enabled one. Takes one number from the board's random stream for
    /// spawners.
    /// </summary>
    protected static TileColour SelectRandomColour(BoardState board) => SelectRandomColour(board, board.LevelProperties.AvailableTileColours);

    /// <summary>The same with the given weights; the first colour when all of them are 0.</summary>
    protected static TileColour SelectRandomColour(BoardState board, IReadOnlyList<AvailableColour> colours)
    {
        if (board.EORActive) return TileColourUtils.AllColours[board.SpawnerRandom.NextInt(TileColourUtils.AllColours.Count)];
        float sum = 0;
        for (int i = 0; i < colours.Count; i++) sum += colours[i].AmountAvailable;
        float threshold = sum * board.SpawnerRandom.NextFloat();
        float sumSoFar = 0;
        for (int i = 0; i < colours.Count; i++)
        {
            sumSoFar += colours[i].AmountAvailable;
            if (sumSoFar > threshold) return colours[i].Colour;
        }
        return colours[0].Colour;
    }

    /// <summary>Makes the next tile of a spawner. Throws without a factory, because the spawner has said that it has a tile.</summary>
    protected static Tile CreateTile(TileFactory? factory, Match3ObstaclePreset? preset, T spawner, BoardPosition position, BoardState board)
    {
        if (factory == null)
            throw new InvalidOperationException($"Tile factory is null, must check spawner has available spawn for '{spawner.GetType().Name}'");
        return factory.CreateTile(position, board, new(default, factory, Preset: preset, CreationSource: CreationSource.Spawner));
    }

    public sealed override Type GetSpawnerType() => typeof(T);

    public sealed override void OnLevelStart(Spawner spawner, BoardState board) => LevelStart((T)spawner, board);

    public sealed override void OnBoardRest(Spawner spawner, BoardState board) => BoardRest((T)spawner, board);

    public sealed override bool CanSpawn(Spawner spawner, BoardPosition position, BoardState board) =>
        CanSpawnTile((T)spawner, position, board);

    public sealed override Tile Spawn(Spawner spawner, BoardPosition position, BoardState board) => SpawnTile((T)spawner, position, board);

    public sealed override IReadOnlyList<PossibleFactoryContainer> GetPossibleFactories(Match3Level level, Spawner spawner) =>
        GetPossibleTileFactories(level, spawner as T ?? throw new InvalidOperationException(DescribeWrongType(spawner)));

    public sealed override int GetGoalDistanceGlobal(
        Spawner spawner, BoardState board, Dictionary<BaseArchetype, int>? distances, bool includeMultiplier) =>
        GetTileGoalDistanceGlobal((T)spawner, board, distances, includeMultiplier);
}

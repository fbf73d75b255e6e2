namespace Lumavale.Match3;

/// <summary>What the rules need to know of the level on whose board they run. It never changes, and all copies of the board share it.</summary>
public sealed class LevelProperties(
    string levelName,
    IEnumerable<AvailableColour> availableTileColours,
    IEnumerable<AvailableColour> spawnColours,
    int customSpawnsPerAutoMatch,
    bool prioritiseGoals,
    IReadOnlyDictionary<CellFactory, int> createCellFactories)
{
    public static readonly LevelProperties Empty = new(
        levelName: "", availableTileColours: [], spawnColours: [], customSpawnsPerAutoMatch: -1, prioritiseGoals: false,
        createCellFactories: new Dictionary<CellFactory, int>());

    public string LevelName { get; } = levelName;

    /// <summary>The colours of new pieces, largest weight first.</summary>
    public IReadOnlyList<AvailableColour> AvailableTileColours { get; } = ByWeight(availableTileColours);

    /// <summary>The colours of pieces that the level places without a colour of their own, largest weight first.</summary>
    public IReadOnlyList<AvailableColour> SpawnTileColours { get; } = ByWeight(spawnColours);

    public IReadOnlySet<TileColour> AvailableColours { get; } = availableTileColours.Select(colour => colour.Colour).ToHashSet();

    public IReadOnlySet<TileColour> SpawnColours { get; } = spawnColours.Select(colour => colour.Colour).ToHashSet();

    /// <inheritdoc cref="Match3Level.CustomSpawnsPerAutoMatch"/>
    public int CustomSpawnsPerAutoMatch { get; } = customSpawnsPerAutoMatch;

    /// <inheritdoc cref="Match3Level.PrioritiseGoals"/>
    public bool PrioritiseGoals { get; } = prioritiseGoals;

    /// <summary>The factories of cells that tiles lay during play, each with the layer that is kept free for its cells.</summary>
    public IReadOnlyDictionary<CellFactory, int> CreateCellFactories { get; } = new Dictionary<CellFactory, int>(createCellFactories);

    public int GetRuntimeCellFactoryZPosition(CellFactory factory) =>
        CreateCellFactories.TryGetValue(factory, out int layer)
            ? layer
            : throw new InvalidOperationException($"Unable to find runtime factory Z position for factory {factory}");

    /// <summary>The colour's weight in <see cref="SpawnTileColours"/>; 0 if it is missing there.</summary>
    public float GetSpawnColourAmountAvailable(TileColour colour)
    {
        foreach (var available in SpawnTileColours)
            if (available.Colour == colour) return available.AmountAvailable;
        return 0;
    }

    static AvailableColour[] ByWeight(IEnumerable<AvailableColour> colours) => [.. colours.OrderByDescending(colour => colour.AmountAvailable)];
}

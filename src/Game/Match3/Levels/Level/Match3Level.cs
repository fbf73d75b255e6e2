namespace Lumavale.Match3;

/// <summary>
/// A level: what stands where, what the player has to do and in how many moves. Positions are the level's own, where Y grows upward;
/// <see cref="LevelToBoardPos"/> converts them. Playing never changes the level, so many threads may read it: each board works on copies of goals, spawners and
/// sections.
/// </summary>
public sealed partial class Match3Level : BaseLoadableMatch3Asset
{
    Layout? layout;
    int cachedLayoutHash;

    /// <summary>At least 1, even with <see cref="InfiniteTurns"/>: a level without moves never ends.</summary>
    public int TurnCount { get; set; } = 10;

    public Match3LevelDifficulty Difficulty { get; set; }

    /// <summary>Players who need more attempts than this may get help (<see cref="DynamicDifficultyService"/>); -1 for all players.</summary>
    public int ExpectedAttempts { get; set; } = -1;

    public EndlessModeLevelChainDifficulties EndlessModeLevelChainDifficulty { get; set; }

    /// <summary>Number of the designer's revision.</summary>
    public int LevelVersion { get; set; }

    public bool InfiniteTurns { get; set; }

    /// <summary>True when the level never takes the player's last life.</summary>
    public bool PreventLosingAllLives { get; set; }

    /// <summary>Belongs to the level file; no rule reads it.</summary>
    public int CustomSpawnsPerAutoMatch { get; set; } = -1;

    /// <summary>When it is not 0, every game of the level begins with the same board.</summary>
    public int FixedSeed { get; set; }

    public AvailableColour[] AvailableColourTiles { get; set; } = [new(TileColour.Red, 1), new(TileColour.Green, 1), new(TileColour.Blue, 1)];

    /// <summary>False when pieces that the level places without a colour take one of <see cref="InitialSpawnColourTiles"/>.</summary>
    public bool UseAvailableColourAsInitialSpawn { get; set; } = true;

    public AvailableColour[] InitialSpawnColourTiles { get; set; } = [new(TileColour.Red, 1), new(TileColour.Green, 1), new(TileColour.Blue, 1)];

    /// <summary>An entry that a level file leaves empty is null.</summary>
    public Goal?[] Goals { get; set; } = [];

    /// <summary>True when assist pieces serve the goals in their order, not in a random one.</summary>
    public bool PrioritiseGoals { get; set; }

    public LevelCell[] Cells { get; set; } = [];

    public LevelTile[] Tiles { get; set; } = [];

    public LevelWall[] Walls { get; set; } = [];

    public BoardPosition[] PreventShufflePositions { get; set; } = [];

    public Spawner?[] Spawners { get; set; } = [];

    public LevelSection?[] Sections { get; set; } = [];

    /// <summary>The box around everything that the level places, with free layers on top. Measured once; all 0 without cells.</summary>
    public RectInt3d Bounds => (layout ??= Layout.Measure(this)).Bounds;

    /// <summary>Measures the bounds again. Needed after a change of what the level places.</summary>
    public void RecalculateBounds() => layout = Layout.Measure(this);

    public BoardPosition LevelToBoardPos(BoardPosition levelPos) => new(levelPos.X - Bounds.Min.X, Bounds.Max.Y - 1 - levelPos.Y);

    BoardPosition BoardToLevelPos(BoardPosition boardPos) => new(Bounds.Min.X + boardPos.X, Bounds.Max.Y - 1 - boardPos.Y);

    /// <summary>The tiles, with positions counted from the lower left corner of the bounds. Tiles of factories with a higher priority come first.</summary>
    public IEnumerable<LevelTile> AllTiles()
    {
        var min = Bounds.Min.BoardPosition;
        return Tiles.Select(tile => tile with { Position = tile.Position - min }).OrderByDescending(tile => tile.Tile!.Priority);
    }

    /// <summary>
    /// The cells, with positions counted from the lower left corner of the bounds. Ice travels with its pieces, so it has a layer to itself: other cells that
    /// the level puts there or higher move up by one layer.
    /// </summary>
    public IEnumerable<LevelCell> AllCells()
    {
        var min = Bounds.Min;
        return Cells.Select(cell => cell with { Position = new(cell.Position.X - min.X, cell.Position.Y - min.Y, LayerOf(cell)) });

        int LayerOf(LevelCell cell)
        {
            if (cell.Cell is Ice_CellFactory) return Ice_CellArchetype.IceCellLayer;
            int layer = cell.Position.Layer - min.Layer;
            return layout!.HasIce && layer >= Ice_CellArchetype.IceCellLayer ? layer + 1 : layer;
        }
    }

    /// <summary>The walls, with positions counted from the lower left corner of the bounds.</summary>
    public IEnumerable<LevelWall> AllWalls()
    {
        var min = Bounds.Min.BoardPosition;
        return Walls.Select(wall => wall with { Position = wall.Position - min });
    }

    /// <summary>The smallest X and the smallest Y of all cells; <see cref="int.MaxValue"/> without cells.</summary>
    public BoardPosition MinCellPosition()
    {
        var corner = new BoardPosition(int.MaxValue, int.MaxValue);
        foreach (var cell in AllCells()) corner = new(Math.Min(corner.X, cell.Position.X), Math.Min(corner.Y, cell.Position.Y));
        return corner;
    }

    public LevelProperties GetLevelProperties() => new(
        Name, AvailableColourTiles, UseAvailableColourAsInitialSpawn ? AvailableColourTiles : InitialSpawnColourTiles,
        CustomSpawnsPerAutoMatch, PrioritiseGoals, (layout ??= Layout.Measure(this)).CreateCellFactories);

    /// <summary>The kinds of everything that the level places, each once, tiles first.</summary>
    public List<BaseArchetype> FindBoardTileCellArchetypes() =>
        [.. Tiles.Select(tile => tile.Tile!.Archetype).Concat(Cells.Select(cell => cell.Cell!.Archetype)).Distinct()];

    /// <summary>A copy with its own spawners; everything else is shared.</summary>
    public Match3Level Clone()
    {
        var copy = (Match3Level)MemberwiseClone();
        copy.Spawners = Array.ConvertAll(Spawners, spawner => spawner?.Clone());
        return copy;
    }

    /// <summary>A hash of everything that shapes the level's play; it tells levels apart.</summary>
    public int LayoutHash
    {
        get
        {
            unchecked
            {
                int hash = 17;
                foreach (var tile in AllTiles())
                    hash = (hash * 31 + Match3.LayoutHash.Of(tile.Tile!.Name)) * 31 + Match3.LayoutHash.Of(tile.Position);
                foreach (var cell in AllCells())
                    hash = (hash * 31 + Match3.LayoutHash.Of(cell.Cell!.Name)) * 31 + Match3.LayoutHash.Of(cell.Position);
                // The initial colours are hashed just when the board does not use them. That stays so, because the hash tells levels apart.
                foreach (var colour in UseAvailableColourAsInitialSpawn ? AvailableColourTiles.Concat(InitialSpawnColourTiles) : AvailableColourTiles)
                    hash = (hash * 31 + (int)colour.Colour) * 31 + Match3.LayoutHash.Of(colour.AmountAvailable);
                foreach (var goal in Goals)
                    if (goal != null) hash = hash * 31 + goal.SettingsHash;
                foreach (var spawner in Spawners)
                    if (spawner != null) hash = hash * 31 + spawner.SettingsHash;
                return hash;
            }
        }
    }

    public int CachedLayoutHash
    {
        get
        {
            if (cachedLayoutHash == 0) cachedLayoutHash = LayoutHash;
            return cachedLayoutHash;
        }
    }

    /// <summary>The bounds. Above all other cells, they have a free layer for each factory whose cells tiles lay during play.</summary>
    sealed record Layout(RectInt3d Bounds, Dictionary<CellFactory, int> CreateCellFactories, bool HasIce)
    {
        public static Layout Measure(Match3Level level)
        {
            var created = new Dictionary<CellFactory, int>();
            if (level.Cells.Length == 0) return new(default, created, HasIce: false);

            var min = level.Cells[0].Position;
            var max = level.Cells[0].Position;
            foreach (var cell in level.Cells) Include(cell.Position);
            foreach (var tile in level.Tiles) Include(new(tile.Position, min.Layer));
            foreach (var wall in level.Walls) Include(new(wall.Position, 0));
            bool hasIce = Array.Exists(level.Cells, cell => cell.Cell is Ice_CellFactory);
            if (hasIce) max = max with { Layer = max.Layer + 1 };
            foreach (var tile in level.Tiles)
            {
                if (tile.Tile is ICellCreatorFactory { CreatedCellFactory: { } factory } && !created.ContainsKey(factory))
                    created[factory] = max.Layer - min.Layer + created.Count + 1;
            }
            int spareLayer = max.Layer + created.Count + 1; // where a carpet spreads if its own layer is taken
            return new(new(min, new(max.X + 1, max.Y + 1, spareLayer + 1)), created, hasIce);

            void Include(CellPosition position)
            {
                min = new(Math.Min(min.X, position.X), Math.Min(min.Y, position.Y), Math.Min(min.Layer, position.Layer));
                max = new(Math.Max(max.X, position.X), Math.Max(max.Y, position.Y), Math.Max(max.Layer, position.Layer));
            }
        }
    }
}

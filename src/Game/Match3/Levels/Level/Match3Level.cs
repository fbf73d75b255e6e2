namespace Lumavale.Match3;

/// <summary>
/// A level: what stands where, what the player has to do and in how many moves. Positions are the level's own, with Y growing upward
/// (<see cref="LevelToBoardPos"/>). Play only reads it, on any number of threads; each board works on copies of goals, spawners and sections.
/// </summary>
public sealed partial class Match3Level : BaseLoadableMatch3Asset
{
    Layout? layout;
    int cachedLayoutHash;

    public int TurnCount { get; set; } = 10;

    public Match3LevelDifficulty Difficulty { get; set; }

    public int ExpectedAttempts { get; set; } = -1;

    public EndlessModeLevelChainDifficulties EndlessModeLevelChainDifficulty { get; set; }

    /// <summary>The designer's revision.</summary>
    public int LevelVersion { get; set; }

    public bool InfiniteTurns { get; set; }

    public bool PreventLosingAllLives { get; set; }

    public int CustomSpawnsPerAutoMatch { get; set; } = -1;

    /// <summary>Where not 0, every game of the level begins with the same board.</summary>
    public int FixedSeed { get; set; }

    public AvailableColour[] AvailableColourTiles { get; set; } = [new(TileColour.Red, 1), new(TileColour.Green, 1), new(TileColour.Blue, 1)];

    /// <summary>When off, <see cref="InitialSpawnColourTiles"/> are spawned instead.</summary>
    public bool UseAvailableColourAsInitialSpawn { get; set; } = true;

    public AvailableColour[] InitialSpawnColourTiles { get; set; } = [new(TileColour.Red, 1), new(TileColour.Green, 1), new(TileColour.Blue, 1)];

    /// <summary>A level file may leave entries empty.</summary>
    public Goal?[] Goals { get; set; } = [];

    public bool PrioritiseGoals { get; set; }

    public LevelCell[] Cells { get; set; } = [];

    public LevelTile[] Tiles { get; set; } = [];

    public LevelWall[] Walls { get; set; } = [];

    public BoardPosition[] PreventShufflePositions { get; set; } = [];

    public Spawner?[] Spawners { get; set; } = [];

    public LevelSection?[] Sections { get; set; } = [];

    /// <summary>Around everything placed; two layers larger than the highest. Measured once, all 0 without cells.</summary>
    public RectInt3d Bounds => (layout ??= Layout.Measure(this)).Bounds;

    /// <summary>Needed after a change of what the level places.</summary>
    public void RecalculateBounds() => layout = Layout.Measure(this);

    public BoardPosition LevelToBoardPos(BoardPosition levelPos) => new(levelPos.X - Bounds.Min.X, Bounds.Max.Y - 1 - levelPos.Y);

    BoardPosition BoardToLevelPos(BoardPosition boardPos) => new(Bounds.Min.X + boardPos.X, Bounds.Max.Y - 1 - boardPos.Y);

    /// <summary>The tiles, moved so that the bounds begin at 0; highest factory priority first.</summary>
    public IEnumerable<LevelTile> AllTiles()
    {
        var min = Bounds.Min.BoardPosition;
        return Tiles.Select(tile => tile with { Position = tile.Position - min }).OrderByDescending(tile => tile.Tile!.Priority);
    }

    /// <summary>
    /// The cells, moved so that the bounds begin at 0. Ice travels with its pieces, so it has its layer to itself: what the level puts there,
    /// and all above, lies one higher.
    /// </summary>
    public IEnumerable<LevelCell> AllCells()
    {
        var min = Bounds.Min;
        return Cells.Select(cell => cell with { Position = new(cell.Position.X - min.X, cell.Position.Y - min.Y, LayerOf(cell)) });

        int LayerOf(LevelCell cell)
        {
            if (cell.Cell is Ice_CellFactory) return Ice_CellArchetype.IceCellLayer;
            var layer = cell.Position.Layer - min.Layer;
            return layout!.HasIce && layer >= Ice_CellArchetype.IceCellLayer ? layer + 1 : layer;
        }
    }

    /// <summary>The walls, moved so that the bounds begin at 0.</summary>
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

    /// <summary>The kinds that the level places, each once, tiles first.</summary>
    public List<BaseArchetype> FindBoardTileCellArchetypes() =>
        [.. Tiles.Select(tile => tile.Tile!.Archetype).Concat(Cells.Select(cell => cell.Cell!.Archetype)).Distinct()];

    /// <summary>Shares everything but the spawners.</summary>
    public Match3Level Clone()
    {
        var copy = (Match3Level)MemberwiseClone();
        copy.Spawners = Array.ConvertAll(Spawners, spawner => spawner?.Clone());
        return copy;
    }

    /// <summary>Tells levels apart by all that shapes their play.</summary>
    public int LayoutHash
    {
        get
        {
            unchecked
            {
                var hash = 17;
                foreach (var tile in AllTiles())
                    hash = (hash * 31 + Match3.LayoutHash.Of(tile.Tile!.Name)) * 31 + Match3.LayoutHash.Of(tile.Position);
                foreach (var cell in AllCells())
                    hash = (hash * 31 + Match3.LayoutHash.Of(cell.Cell!.Name)) * 31 + Match3.LayoutHash.Of(cell.Position);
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

    public int CachedLayoutHash => cachedLayoutHash != 0 ? cachedLayoutHash : cachedLayoutHash = LayoutHash;

    /// <summary>The bounds, and the layers above all cells that are kept free for the cells that tiles lay during play.</summary>
    sealed record Layout(RectInt3d Bounds, Dictionary<CellFactory, int> CreateCellFactories, bool HasIce)
    {
        public static Layout Measure(Match3Level level)
        {
            var created = new Dictionary<CellFactory, int>();
            if (level.Cells.Length == 0) return new(default, created, HasIce: false);

            var (min, max) = (level.Cells[0].Position, level.Cells[0].Position);
            foreach (var cell in level.Cells) Include(cell.Position);
            foreach (var tile in level.Tiles) Include(new(tile.Position, min.Layer));
            foreach (var wall in level.Walls) Include(new(wall.Position, 0));
            var hasIce = Array.Exists(level.Cells, cell => cell.Cell is Ice_CellFactory);
            if (hasIce) max = max with { Layer = max.Layer + 1 };
            foreach (var tile in level.Tiles)
            {
                if (tile.Tile is ICellCreatorFactory { CreatedCellFactory: { } factory } && !created.ContainsKey(factory))
                    created[factory] = max.Layer - min.Layer + created.Count + 1;
            }
            return new(new(min, new(max.X + 1, max.Y + 1, max.Layer + created.Count + 2)), created, hasIce);

            void Include(CellPosition position)
            {
                min = new(Math.Min(min.X, position.X), Math.Min(min.Y, position.Y), Math.Min(min.Layer, position.Layer));
                max = new(Math.Max(max.X, position.X), Math.Max(max.Y, position.Y), Math.Max(max.Layer, position.Layer));
            }
        }
    }
}

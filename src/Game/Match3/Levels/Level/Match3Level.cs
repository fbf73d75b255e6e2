namespace Lumavale.Match3;

/// <summary>
/// A level: what stands where, what the player has to do and in how many moves. Positions are the level's own, with Y growing upward
/// (<see cref="LevelToBoardPos"/>). Play only reads it; each board works on copies of goals, spawners and sections.
/// </summary>
public sealed partial class Match3Level : BaseLoadableMatch3Asset
{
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

    public RectInt3d Bounds => throw new NotImplementedException();

    /// <summary>Needed after a change of what the level places.</summary>
    public void RecalculateBounds() => throw new NotImplementedException();

    public BoardPosition LevelToBoardPos(BoardPosition levelPos) => throw new NotImplementedException();

    /// <summary>The tiles, moved so that the bounds begin at 0; highest factory priority first.</summary>
    public IEnumerable<LevelTile> AllTiles() => throw new NotImplementedException();

    /// <summary>The cells, moved so that the bounds begin at 0.</summary>
    public IEnumerable<LevelCell> AllCells() => throw new NotImplementedException();

    /// <summary>The walls, moved so that the bounds begin at 0.</summary>
    public IEnumerable<LevelWall> AllWalls() => throw new NotImplementedException();

    public BoardPosition MinCellPosition() => throw new NotImplementedException();

    public LevelProperties GetLevelProperties() => throw new NotImplementedException();

    /// <summary>The kinds that the level places, each once, tiles first.</summary>
    public List<BaseArchetype> FindBoardTileCellArchetypes() => throw new NotImplementedException();

    /// <summary>Shares everything but the spawners.</summary>
    public Match3Level Clone() => throw new NotImplementedException();

    public int LayoutHash => throw new NotImplementedException();

    public int CachedLayoutHash => throw new NotImplementedException();
}

namespace Lumavale.Match3;

/// <summary>What a board is made of. The board owns the grids, sections and goals that it is given, and copies the spawners.</summary>
public sealed class BoardSetup
{
    public required CellGrid Cells { get; init; }

    public required Grid<Tile?> Tiles { get; init; }

    /// <summary>A wall under the position.</summary>
    public Grid<bool>? HorizontalWalls { get; init; }

    /// <summary>A wall to the right of the position.</summary>
    public Grid<bool>? VerticalWalls { get; init; }

    /// <summary>Without sections the whole board is one.</summary>
    public LevelSection[] Sections { get; init; } = [];

    public IEnumerable<BoardPosition> PreventShufflePositions { get; init; } = [];

    public IEnumerable<Spawner> Spawners { get; init; } = [];

    public Goal[] Goals { get; init; } = [];

    public LevelProperties Properties { get; init; } = LevelProperties.Empty;

    public IBoardView View { get; init; } = new HiddenBoardView();

    /// <summary>Each kind that can stand on the board, once.</summary>
    public IReadOnlyList<BaseArchetype> UniqueArchetypes { get; init; } = [];

    /// <summary>0 asks for a board that cannot be replayed.</summary>
    public uint Seed { get; init; }

    /// <summary>A copy goes on with its source's streams instead of starting from the seed.</summary>
    public RandomStream? Random { get; init; }

    public RandomStream? SpawnerRandom { get; init; }
}

namespace Lumavale.Match3;

/// <summary>Everything that a board is made of. The board owns the given grids, sections and goals, and copies the spawners.</summary>
public sealed class BoardSetup
{
    public required CellGrid Cells { get; init; }

    public required Grid<Tile?> Tiles { get; init; }

    /// <summary>True for a position with a wall below it.</summary>
    public Grid<bool>? HorizontalWalls { get; init; }

    /// <summary>True for a position with a wall to its right.</summary>
    public Grid<bool>? VerticalWalls { get; init; }

    /// <summary>Empty when the whole board is one section.</summary>
    public LevelSection[] Sections { get; init; } = [];

    public IEnumerable<BoardPosition> PreventShufflePositions { get; init; } = [];

    public IEnumerable<Spawner> Spawners { get; init; } = [];

    public Goal[] Goals { get; init; } = [];

    public LevelProperties Properties { get; init; } = LevelProperties.Empty;

    public IBoardView View { get; init; } = new HiddenBoardView();

    /// <summary>Each kind that can stand on the board, once.</summary>
    public IReadOnlyList<BaseArchetype> UniqueArchetypes { get; init; } = [];

    /// <summary>The seed of the board's random numbers; 0 to draw one.</summary>
    public uint Seed { get; init; }

    /// <summary>Null to start from the seed. A copy of a board goes on with the random numbers of the original.</summary>
    public RandomStream? Random { get; init; }

    public RandomStream? SpawnerRandom { get; init; }
}

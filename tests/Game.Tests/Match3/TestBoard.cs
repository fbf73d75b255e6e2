using Lumavale.LevelFlow;

namespace Lumavale.Match3;

/// <summary>
/// Boards written as rows of text, top row first: the first letter of a colour (u for purple, p for pink, w for the wildcard), 'x' for a
/// blocker that never moves, '.' for free floor ('^', '&lt;' and '&gt;' where tiles fall that way), '=' where tiles only fall through, '#' where
/// there is no floor. A wall lies below capital letters and '_'. Power-ups: '-' and '|' rockets that fly along and across, '@' a bomb, '~' the
/// homing one, '*' a disco ball. Tests that need other pieces put them on the board themselves.
/// </summary>
static class TestBoard
{
    const string Letters = "rgbypuo";

    /// <summary>In the order of their types.</summary>
    public static readonly char[] PowerUps = ['~', '@', '-', '|', '*'];

    public static readonly Standard_CellArchetype FloorKind = new() { Name = "Floor", ItemCode = "c" };
    public static readonly Standard_CellFactory Floor = new() { Name = "CellFactory_Floor", CellArchetype = FloorKind };
    public static readonly StandardColour_TileArchetype ColourKind = new() { Name = "StandardColour", Tags = [TileTag.StandardColour], CanFallDiagonal = true };

    public static readonly Standard_CellFactory Passage =
        new() { Name = "CellFactory_Passage", CellArchetype = new Standard_CellArchetype { Name = "Passage", AllowTiles = false, AllowFall = true } };
    public static readonly Blocker_TileArchetype BlockerKind = new() { Name = "Blocker", ItemCode = "x", CanFall = false, SwapType = TileSwapType.Fixed };

    public sealed class Blocker_TileArchetype : TileArchetype<Tile>;

    /// <summary>One for each real colour, in their order.</summary>
    public static readonly StandardColour_TileFactory[] Colours =
        [.. Letters.Select((_, colour) => new StandardColour_TileFactory { Colour = (TileColour)colour, TileArchetype = ColourKind })];

    public static readonly Bomb_TileArchetype PowerUpKind =
        new() { Name = "PowerUp", ItemCode = "b", Tags = [TileTag.Bomb], SwapType = TileSwapType.SwapAlways, CanFallDiagonal = true };

    /// <summary>In force from the next board on.</summary>
    public static readonly Match3Settings Settings = new();

    static TestBoard()
    {
        var factories = PowerUps.Select((_, type) => new Bomb_Factory { Name = $"{(BombType)type}", BombType = (BombType)type, TileArchetype = PowerUpKind }).ToArray();
        var set = PowerUpKind.BombTileFactories;
        ColourKind.HomingBombFactory = set.HomingBombFactory = factories[0];
        ColourKind.LargeBombFactory = set.LargeBombFactory = factories[1];
        ColourKind.HorizontalRowBombFactory = set.HorizontalRowBombFactory = factories[2];
        ColourKind.VerticalRowBombFactory = set.VerticalRowBombFactory = factories[3];
        ColourKind.DiscoBallBombFactory = set.DiscoBallBombFactory = factories[4];
    }

    public static BoardState Create(params string[] rows) => Create(1, rows);

    public static BoardState Create(uint seed, params string[] rows) => Create(seed, 0, rows);

    /// <summary>Pieces of the first few colours come in at the top row.</summary>
    public static BoardState Create(uint seed, int spawnedColours, params string[] rows) => Create(seed, spawnedColours, null, [], rows);

    public static BoardState Create(uint seed, int spawnedColours, IBoardView? view, Goal[] goals, params string[] rows)
    {
        Settings.SetAsInstance();
        int width = rows[0].Length;
        int height = rows.Length;
        var cells = new CellGrid(width, height, 2);
        var walls = new Grid<bool>(width, height);
        for (int x = 0; x < width; x++)
        {
            for (int y = 0; y < height; y++)
            {
                if (rows[y][x] != '#') cells[x, y, 0] = CreateCell(rows[y][x], new(x, y, 0));
                walls[x, y] = char.IsUpper(rows[y][x]) || rows[y][x] == '_';
            }
        }

        var board = new BoardState(new()
        {
            Cells = cells,
            Tiles = new(width, height),
            HorizontalWalls = walls,
            Goals = goals,
            View = view ?? new HiddenBoardView(),
            Seed = seed,
            UniqueArchetypes = [ColourKind, FloorKind], // only these kinds get the hooks of the whole board, such as OnBoardTick
            Spawners = spawnedColours > 0 ? [TestSpawnerArchetype.CreateSpawner(width, spawnedColours)] : [],
        });
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
                if (char.IsLetter(rows[y][x]) || PowerUps.Contains(rows[y][x])) board.PlaceTile(CreateTile(char.ToLower(rows[y][x]), new(x, y), board));
        return board;
    }

    /// <summary>The largest chain there is: two disco balls in the middle of a board of 9 by 9 power-ups of all types, to be refilled from above.</summary>
    public static BoardState CreateFullOfPowerUps(IBoardView? view = null)
    {
        string[] rows = Enumerable.Range(0, 9).Select(y => string.Concat(Enumerable.Range(0, 9).Select(x => PowerUps[(x + 2 * y) % PowerUps.Length]))).ToArray();
        rows[4] = rows[4][..4] + "**" + rows[4][6..];
        return Create(1, 5, view, [], rows);
    }

    /// <summary>The board as rows of text; '?' for pieces that have no letter.</summary>
    public static string[] Rows(BoardState board)
    {
        return [.. Enumerable.Range(0, board.Tiles.Height).Select(y => string.Concat(Enumerable.Range(0, board.Tiles.Width).Select(x => Letter(x, y))))];

        char Letter(int x, int y)
        {
            if (board.Tiles[x, y] is { } tile) return LetterOf(tile);
            return board.Positioning.CellExistsAtPosition((x, y)) ? '.' : '#';
        }
    }

    public static char LetterOf(Tile tile) => tile switch
    {
        StandardColour_Tile { Colour: TileColour.Wildcard } => 'w',
        StandardColour_Tile coloured => Letters[(int)coloured.Colour],
        { TileArchetype: Blocker_TileArchetype } => 'x',
        Bomb_Tile powerUp => PowerUps[(int)powerUp.BombType],
        _ => '?',
    };

    public static Cell CreateCell(Standard_CellFactory factory, CellPosition position, Direction gravity) =>
        new(factory.CellArchetype, position, BoardSize.One, gravity, factory.StartingHealth);

    public static StandardColour_TileFactory FactoryOf(char letter) => Colours[Letters.IndexOf(letter)];

    static Cell CreateCell(char letter, CellPosition position) => letter switch
    {
        '=' => Passage.CreateCell(position),
        '^' => CreateCell(Floor, position, Direction.Up),
        '<' => CreateCell(Floor, position, Direction.Left),
        '>' => CreateCell(Floor, position, Direction.Right),
        _ => Floor.CreateCell(position),
    };

    public static Tile CreateTile(char letter, BoardPosition position, BoardState board) => letter switch
    {
        'w' => new StandardColour_Tile(ColourKind, position, 1, TileColour.Wildcard),
        'x' => new Tile(BlockerKind, position, 1, BoardSize.One),
        _ when PowerUps.Contains(letter) => new Bomb_Tile((BombType)Array.IndexOf(PowerUps, letter), PowerUpKind, position, 1),
        _ => FactoryOf(letter).CreateTile(position, board),
    };
}

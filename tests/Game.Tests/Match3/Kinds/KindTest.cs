namespace Lumavale.Match3;

/// <summary>
/// Boards with all sorts of kinds as text: one word for each position, top row first. Coloured pieces and power-ups are written as in
/// <see cref="TestBoard"/>, other kinds as the letters of <see cref="Legend"/>, with their health unless that is 1 or the letter has parameters. What
/// lies over a piece comes first: "L2r" is a red piece behind a lock of two. '.' is free floor, '#' no floor, 'x' a blocker that never moves. A larger
/// piece has its letter at its anchor, mostly the lower left corner, and '+' on the rest.
/// </summary>
public abstract class KindTest : LevelTest
{
    /// <summary>What the test's letters stand for, mostly as a level would write it.</summary>
    protected Dictionary<char, Placement> Legend { get; } = [];

    protected Goal[] Goals { get; set; } = [];

    protected static Placement Make(BaseFactory factory, string? parameters = null) => new(factory, parameters, null);

    /// <summary>A board that has come to rest; no new pieces come in.</summary>
    protected BoardState Create(string picture)
    {
        string[][] rows = Split(picture);
        int width = rows[0].Length;
        int height = rows.Length;
        var board = new BoardState(new()
        {
            Cells = new(width, height, 3),
            Tiles = new(width, height),
            UniqueArchetypes = [TestBoard.ColourKind, TestBoard.FloorKind, .. Legend.Values.Select(placement => placement.Factory.Archetype).Distinct()],
            Goals = Goals,
            Seed = 1,
        });
        for (int x = 0; x < width; x++)
            for (int y = 0; y < height; y++)
                if (rows[y][x] != "#") Place(rows[y][x], (x, y), board);
        foreach (var goal in Goals) goal.OnLevelStart(board);
        Assert.True(board.TickUntilRest(runAnimations: false, 100));
        return board;
    }

    /// <summary>Plays a move, on a copy of the board first, and compares both when they rest again.</summary>
    protected void Swap(BoardState board, BoardPosition from, BoardPosition to, string after)
    {
        foreach (var played in new[] { board.Clone(), board })
        {
            var controller = new BoardController(new() { TurnCount = 99 }, played, played.Goals);
            Assert.True(controller.SwapTiles(new(played.Tiles[from]!, played.Tiles[to]!)), "The move makes no match");
            Settle(played, after);
        }
    }

    /// <summary>The board does what it does after a move, though nothing was swapped.</summary>
    internal static void PassMove(BoardState board)
    {
        board.QueueOnTurnImmediateCallbacks = board.QueueOnTurnCallbacks = board.Moves.MoveMadeSinceLastRest = true;
        Assert.True(board.TickUntilRest(runAnimations: false, 200));
    }

    protected void Settle(BoardState board, string after)
    {
        Assert.True(board.TickUntilRest(runAnimations: false, 200));
        Assert.Equal(Write(Split(after)), Write(board));
    }

    protected string Write(BoardState board) => Write(
        [.. Enumerable.Range(0, board.Tiles.Height).Select(y => Enumerable.Range(0, board.Tiles.Width).Select(x => Write((x, y), board)).ToArray())]);

    string Write(BoardPosition position, BoardState board)
    {
        string word = "";
        foreach (var cell in board.Cells.At(position)[1..])
            if (cell != null) word += Letter(cell.CellArchetype, cell.CellParameters, cell.Health);
        if (board.Tiles[position] is { } tile)
        {
            word += TestBoard.LetterOf(tile) is not '?' and var letter ? letter
                : tile.Position != position ? "+"
                : Letter(tile.TileArchetype, tile.TileParameters, tile.Health);
        }
        if (word != "") return word;
        return board.Cells.At(position)[0] != null ? "." : "#";
    }

    string Letter(BaseArchetype kind, string[] parameters, int health)
    {
        var (letter, _) = Legend.First(entry => entry.Value.Factory.Archetype == kind && (entry.Value.Parameters ?? "") == string.Join('/', parameters));
        return letter + (health == 1 || parameters.Length > 0 ? "" : $"{health}");
    }

    void Place(string word, BoardPosition position, BoardState board)
    {
        int layer = 0;
        board.PlaceCell(TestBoard.Floor.CreateCell(new(position, layer)));
        for (int i = 0; i < word.Length; i++)
        {
            if (word[i] is '.' or '+') continue;
            if (!Legend.TryGetValue(word[i], out var placement))
            {
                board.PlaceTile(TestBoard.CreateTile(word[i], position, board));
                continue;
            }
            int? health = i + 1 < word.Length && char.IsDigit(word[i + 1]) ? word[++i] - '0' : null;
            if (placement.Factory is CellFactory cells)
            {
                var cell = cells.CreateCell(new(position, ++layer), new(default, cells, placement.Parameters));
                if (health != null) cell.Health = cell.MaxHealth = health.Value;
                board.PlaceCell(cell);
            }
            else
            {
                var factory = (TileFactory)placement.Factory;
                var tile = factory.CreateTile(position, board, new(default, factory, placement.Parameters));
                if (health != null) tile.Health = tile.MaxHealth = health.Value;
                board.PlaceTile(tile);
            }
        }
    }

    static string[][] Split(string picture) =>
        [.. picture.Split('\n', StringSplitOptions.RemoveEmptyEntries).Select(row => row.Split(' ', StringSplitOptions.RemoveEmptyEntries))];

    static string Write(string[][] rows) => string.Join('\n', rows.Select(row => string.Join(' ', row)));
}

namespace Lumavale.Match3;

/// <summary>
/// Reads the picture of a board, which is drawn as the player will see it: one code for each position, and a blank between two codes. '#' is no part of
/// the board; the legend tells what the other codes stand for. Walls are drawn between the codes: '|' beside a position, '-' below it in a line of its own.
/// <code>
/// # . . . #
/// . .|. . .
///     - -
/// . . . B B
/// </code>
/// </summary>
sealed class LevelPicture
{
    const char Hole = '#';

    readonly Dictionary<char, Placement[]> legend;
    readonly CellFactory floor;
    readonly Func<string, Exception> problem;
    readonly int height;
    readonly List<LevelCell> largeCells = [];

    /// <param name="problem">Makes the exception for a fault in the picture; it is given the description.</param>
    public LevelPicture(string text, LevelLegend shared, Dictionary<char, Placement[]> ownLegend, Func<string, Exception> problem)
    {
        floor = shared.Floor;
        this.problem = problem;
        legend = new(shared.Codes);
        foreach (var (code, placements) in ownLegend) legend[code] = placements;

        string[] lines = SplitLines(text);
        string[] rows = [.. lines.Where(line => !IsWallLine(line))];
        height = rows.Length;
        int unevenRow = Array.FindIndex(rows, row => CountPlaces(row) != CountPlaces(rows[0]));
        if (unevenRow > 0)
        {
            string row = rows[unevenRow];
            throw problem($"Row {unevenRow + 1} of the picture, \"{row}\", has {CountPlaces(row)} places, and the first has {CountPlaces(rows[0])}");
        }
        int y = height;
        foreach (string line in lines)
        {
            if (IsWallLine(line))
            {
                ReadWalls(line, y);
                continue;
            }
            y--;
            ReadRow(line, y);
        }
        // An empty edge is no part of the board. With one, the positions that authors count on their picture would be wrong.
        if (Cells.Count == 0 || HasEmptyEdge()) throw problem("The board's picture has an empty row or column at its edge");
        PlaceLargeCells();
    }

    public List<LevelCell> Cells { get; } = [];

    public List<LevelTile> Tiles { get; } = [];

    public List<LevelWall> Walls { get; } = [];

    /// <summary>
    /// The positions where tiles come in if the level names none. These are all positions with no floor upstream, not even beyond a hole or a wall, except
    /// the exits of portals. Row 0 is the top row.
    /// </summary>
    public IEnumerable<BoardPosition> FindEntries()
    {
        var flows = new Dictionary<BoardPosition, BoardPosition>();
        foreach (var cell in Cells)
        {
            if (!cell.Cell!.CellArchetype.AllowTiles) continue;
            var gravity = (cell.Cell as Standard_CellFactory)?.Gravity ?? Direction.Down;
            flows.TryAdd(new(cell.Position.X, height - 1 - cell.Position.Y), DirectionUtils.GetDirectionVector(gravity));
        }
        var max = new BoardPosition(flows.Keys.Max(position => position.X), height - 1);
        var exits = Cells.Where(cell => cell.Cell is PortalReceiver_CellFactory)
            .Select(cell => new BoardPosition(cell.Position.X, height - 1 - cell.Position.Y));
        return flows.Keys.Where(IsFirst).Except(exits);

        bool IsFirst(BoardPosition position)
        {
            var flow = flows[position];
            for (var before = position - flow; before.IsWithin(default, max); before -= flow)
                if (flows.ContainsKey(before)) return false;
            return true;
        }
    }

    void ReadRow(string line, int y)
    {
        for (int i = 0; i < line.Length; i++)
        {
            int x = i / 2;
            char code = line[i];
            if (i % 2 == 1 && code == '|') Walls.Add(new((x, y), Horizontal: false));
            else if (i % 2 == 1 && code != ' ') throw Misplaced(code, line);
            else if (i % 2 == 0 && code is not (Hole or ' ')) Place(code, x, y);
        }
    }

    void ReadWalls(string line, int y)
    {
        for (int i = 0; i < line.Length; i++)
        {
            if (line[i] == '-') Walls.Add(i % 2 == 0 ? new((i / 2, y), Horizontal: true) : throw Misplaced('-', line));
        }
    }

    void Place(char code, int x, int y)
    {
        if (!legend.TryGetValue(code, out var placements)) throw problem($"The legend does not tell what '{code}' is");
        int layer = 0;
        if (placements is not [{ Factory: CellFactory ground }, ..] || !ground.CellArchetype.HasTag(CellTag.Layout))
            Cells.Add(new(new(x, y, layer++), floor));
        foreach (var (factory, parameters, preset) in placements)
        {
            var entry = new LevelCell(new(x, y, layer), factory as CellFactory, parameters, preset);
            if (entry.Cell == null) Tiles.Add(new((x, y), (TileFactory)factory, parameters, preset));
            else if (entry.Cell.GetSize(entry) != BoardSize.One) largeCells.Add(entry);
            else Cells.Add(entry with { Position = new(x, y, layer++) });
        }
    }

    // A larger cell needs a layer that is free at all its positions. It gets the first such layer above the small cells.
    void PlaceLargeCells()
    {
        var ground = Cells.Select(cell => cell.Position.BoardPosition).ToHashSet();
        int lowest = Cells.Max(cell => cell.Position.Layer) + 1;
        var takenPlaces = new HashSet<CellPosition>();
        foreach (var entry in largeCells)
        {
            var corner = entry.Position.BoardPosition;
            var size = entry.Cell!.GetSize(entry);
            int layer = lowest;
            var covered = Enumerable.Range(0, size.Width * size.Height).Select(i => corner + (i / size.Height, i % size.Height)).ToArray();
            if (!covered.All(ground.Contains)) throw problem($"{entry} reaches beyond the floor; it grows to the right and up");
            while (covered.Any(position => takenPlaces.Contains(new(position, layer)))) layer++;
            takenPlaces.UnionWith(covered.Select(position => new CellPosition(position, layer)));
            Cells.Add(entry with { Position = new(corner, layer) });
        }
    }

    // An empty column at the right does no harm, because positions are counted from the left.
    bool HasEmptyEdge() =>
        Cells.Min(cell => cell.Position.X) > 0 || Cells.Min(cell => cell.Position.Y) > 0 || Cells.Max(cell => cell.Position.Y) < height - 1;

    Exception Misplaced(char code, string line) => problem($"'{code}' in \"{line}\" stands between two positions");

    static int CountPlaces(string row) => (row.Length + 1) / 2;

    static bool IsWallLine(string line) => line.AsSpan().IndexOfAnyExcept(' ', '-') < 0;

    // An XML reader takes the blanks off the first line, so the other rows tell how far the picture is indented.
    static string[] SplitLines(string text)
    {
        string[] lines = text.ReplaceLineEndings("\n").Split('\n').Select(line => line.TrimEnd()).Where(line => line != "").ToArray();
        int indent = lines.Skip(1).Where(line => !IsWallLine(line)).Select(line => line.Length - line.TrimStart().Length).DefaultIfEmpty(0).Min();
        for (int i = 1; i < lines.Length; i++) lines[i] = lines[i][Math.Min(indent, lines[i].Length)..];
        return lines;
    }
}

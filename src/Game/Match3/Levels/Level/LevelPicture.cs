namespace Lumavale.Match3;

/// <summary>
/// A board as its player will see it, drawn with one code for each position and a blank between two codes. '#' is no part of the board;
/// the legend tells what the others stand for. Walls are drawn between the codes: '|' beside one, '-' in a line of its own below one.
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

    readonly Func<string, Exception> problem;
    readonly Dictionary<char, Placement[]> legend;
    readonly CellFactory floor;
    int row, lastRow;

    public LevelPicture(string text, LevelLegend shared, Dictionary<char, Placement[]> ownLegend, Func<string, Exception> problem)
    {
        this.problem = problem;
        floor = shared.Floor;
        legend = new(shared.Codes);
        foreach (var (code, placements) in ownLegend) legend[code] = placements;

        var lines = SplitLines(text);
        lastRow = lines.Count(line => !IsWallLine(line)) - 1;
        row = -1;
        foreach (var line in lines)
        {
            if (!IsWallLine(line)) row++;
            for (var i = 0; i < line.Length; i++) Read(line, i);
        }
        // Bounds begin at the first cell; what authors count on their picture would be off.
        if (Cells.Count == 0 || Cells.Min(cell => cell.Position.X) > 0 || Cells.Min(cell => cell.Position.Y) > 0 || Cells.Max(cell => cell.Position.Y) < lastRow)
            throw problem("The board's picture has an empty row or column at its edge");
    }

    public List<LevelCell> Cells { get; } = [];

    public List<LevelTile> Tiles { get; } = [];

    public List<LevelWall> Walls { get; } = [];

    /// <summary>Where tiles come in if nothing else is said: wherever none can come from a position before, up to the edge. In rows of the board.</summary>
    public IEnumerable<BoardPosition> FindEntries()
    {
        var flows = new Dictionary<BoardPosition, BoardPosition>();
        foreach (var cell in Cells)
        {
            if (!cell.Cell!.CellArchetype.AllowTiles) continue;
            var gravity = (cell.Cell as Standard_CellFactory)?.Gravity ?? Direction.Down;
            flows.TryAdd(new(cell.Position.X, lastRow - cell.Position.Y), DirectionUtils.GetDirectionVector(gravity));
        }
        var max = new BoardPosition(flows.Keys.Max(position => position.X), lastRow);
        return flows.Keys.Where(IsFirst);

        bool IsFirst(BoardPosition position)
        {
            var flow = flows[position];
            for (var before = position - flow; before.IsWithin(default, max); before -= flow)
                if (flows.ContainsKey(before)) return false;
            return true;
        }
    }

    void Read(string line, int place)
    {
        var (code, x, y) = (line[place], place / 2, lastRow - row);
        if (code == ' ') return;
        if (IsWallLine(line)) Walls.Add(place % 2 == 0 ? new((x, y), Horizontal: true) : throw Misplaced());
        else if (place % 2 == 1) Walls.Add(code == '|' ? new((x, y), Horizontal: false) : throw Misplaced());
        else if (code != Hole) Place(legend.TryGetValue(code, out var placements) ? placements : throw problem($"The legend does not tell what '{code}' is"), x, y);

        Exception Misplaced() => problem($"'{code}' in \"{line}\" stands between two positions");
    }

    void Place(Placement[] placements, int x, int y)
    {
        var layer = 0;
        if (placements is not [{ Factory: CellFactory ground }, ..] || !ground.CellArchetype.HasTag(CellTag.Layout))
            Cells.Add(new(new(x, y, layer++), floor));
        foreach (var (factory, parameters, preset) in placements)
        {
            if (factory is CellFactory cell) Cells.Add(new(new(x, y, layer++), cell, parameters, preset));
            else Tiles.Add(new((x, y), (TileFactory)factory, parameters, preset));
        }
    }

    static bool IsWallLine(string line) => line.AsSpan().IndexOfAnyExcept(' ', '-') < 0;

    // An XML reader takes the blanks off the first line; the others tell how far the picture is indented.
    static string[] SplitLines(string text)
    {
        var lines = text.ReplaceLineEndings("\n").Split('\n').Select(line => line.TrimEnd()).Where(line => line != "").ToArray();
        var indent = lines.Skip(1).Where(line => !IsWallLine(line)).Select(line => line.Length - line.TrimStart().Length).DefaultIfEmpty(0).Min();
        for (var i = 1; i < lines.Length; i++) lines[i] = lines[i][indent..];
        return lines;
    }
}

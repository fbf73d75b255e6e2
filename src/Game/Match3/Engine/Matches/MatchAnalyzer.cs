namespace Lumavale.Match3;

/// <summary>
/// Finds the matches in a grid of tiles. It changes nothing and allocates only for matches that are stored. The returned list is valid until the next search on
/// the same analyzer, so each board has an analyzer of its own.
/// </summary>
public sealed class MatchAnalyzer
{
    const TileColour NoColour = (TileColour)(-1);

    readonly List<TileMatch> foundMatches = [];
    readonly List<Tile> workingTiles = new(100);
    readonly List<Tile> workingIntersections = [];
    readonly List<Tile> workingSubRow = [];
    readonly List<Tile[]> workingRows = [];

    // For each slot of the grid, valid only inside the searched area: the colour that can match there, and whether a match has taken its tile.
    TileColour[] colourMap = [];
    bool[] takenSlots = [];

    Grid<Tile?> tiles = new(0, 0);
    BoardPosition min, max;

    /// <summary>
    /// Finds squares first, then rows, then columns, each in board order and with all rows of three or more that cross it. The searched area includes both
    /// corners. The swap decides where a power-up appears. Without <paramref name="storeResults"/> the list stays empty, and only <paramref name="matchFound"/>
    /// is set. With <paramref name="exitOnFirstFound"/> the search ends at the first match, without the rows that cross it.
    /// </summary>
    public List<TileMatch> FindMatches(
        Grid<Tile?> tiles, bool exitOnFirstFound, BoardPosition min, BoardPosition max, TileSwap? swap, out bool matchFound, bool storeResults)
    {
        foundMatches.Clear();
        this.tiles = tiles;
        this.min = new(Math.Max(min.X, 0), Math.Max(min.Y, 0));
        this.max = new(Math.Min(max.X, tiles.Width - 1), Math.Min(max.Y, tiles.Height - 1));
        MapColours();

        var search = new Search(exitOnFirstFound, storeResults, swap);
        matchFound = FindSquares(search);
        if (!matchFound || !exitOnFirstFound) matchFound |= FindRuns(Direction.Right, TileMatchType.HorizontalRow, search);
        if (!matchFound || !exitOnFirstFound) matchFound |= FindRuns(Direction.Down, TileMatchType.VerticalRow, search);
        return foundMatches;
    }

    /// <summary>All matches of the whole grid.</summary>
    public List<TileMatch> FindMatches(Grid<Tile?> tiles, TileSwap? swap) =>
        FindMatches(tiles, exitOnFirstFound: false, default, (tiles.Width - 1, tiles.Height - 1), swap, out _, storeResults: true);

    public bool HasMatches(Grid<Tile?> tiles, BoardPosition min, BoardPosition max)
    {
        FindMatches(tiles, exitOnFirstFound: true, min, max, swap: null, out bool matchFound, storeResults: false);
        return matchFound;
    }

    /// <summary>For a board on which a swap was made: true when a match has a tile at one of the swap's two positions.</summary>
    public bool HasMatches(Grid<Tile?> tiles, BoardPosition min, BoardPosition max, TileSwap swap)
    {
        FindMatches(tiles, exitOnFirstFound: false, min, max, swap: null, out bool matchFound, storeResults: false);
        return matchFound && (IsTaken(swap.TileAStartPosition) || IsTaken(swap.TileBStartPosition));
    }

    readonly record struct Search(bool ExitOnFirstFound, bool StoreResults, TileSwap? Swap);

    void MapColours()
    {
        if (colourMap.Length != tiles.Slots.Length)
        {
            colourMap = new TileColour[tiles.Slots.Length];
            takenSlots = new bool[tiles.Slots.Length];
        }
        for (int x = min.X; x <= max.X; x++)
        {
            for (int slot = x * tiles.Height + min.Y; slot <= x * tiles.Height + max.Y; slot++)
            {
                takenSlots[slot] = false;
                colourMap[slot] = tiles.Slots[slot] is { State: TileState.AtRest, Animating: false, CanMatch: true } tile and IMatchableTile matchable
                    ? matchable.Colour
                    : NoColour;
            }
        }
    }

    bool FindSquares(in Search search)
    {
        bool found = false;
        for (int x = min.X; x < max.X; x++)
        {
            for (int y = min.Y; y < max.Y; y++)
            {
                int slot = x * tiles.Height + y;
                int right = (x + 1) * tiles.Height + y;
                var colour = colourMap[slot];
                if (colour == NoColour || takenSlots[slot]) continue;
                if (colourMap[right] != colour || colourMap[slot + 1] != colour || colourMap[right + 1] != colour) continue;

                workingTiles.Clear();
                foreach (int corner in (ReadOnlySpan<int>)[slot, right, slot + 1, right + 1]) workingTiles.Add(tiles.Slots[corner]!);
                Finish(TileMatchType.Box, run: null, search);
                found = true;
                if (search.ExitOnFirstFound) return true;
            }
        }
        return found;
    }

    // A run is found from its first tile, unless another match has taken that tile.
    bool FindRuns(Direction direction, TileMatchType type, in Search search)
    {
        bool found = false;
        var step = DirectionUtils.GetDirectionVector(direction);
        int stride = step.X * tiles.Height + step.Y;
        var last = max - step - step;
        for (int x = min.X; x <= last.X; x++)
        {
            for (int y = min.Y; y <= last.Y; y++)
            {
                int slot = x * tiles.Height + y;
                var colour = colourMap[slot];
                if (colour == NoColour || takenSlots[slot]) continue;
                if (colourMap[slot + stride] != colour || colourMap[slot + 2 * stride] != colour) continue;

                workingTiles.Clear();
                workingTiles.Add(tiles.Slots[slot]!);
                AddTilesInRow(workingTiles, colour, (x, y), direction);
                Finish(type, search.StoreResults ? [.. workingTiles] : null, search);
                found = true;
                if (search.ExitOnFirstFound) return true;
            }
        }
        return found;
    }

    // Adds the crossing rows to the match in workingTiles, marks its tiles as taken and stores it.
    void Finish(TileMatchType type, Tile[]? run, in Search search)
    {
        workingIntersections.Clear();
        workingRows.Clear();
        if (!search.ExitOnFirstFound) FindAdditionalIntersectingRows(search.StoreResults);
        foreach (var tile in workingTiles) takenSlots[SlotOf(tile.Position)] = true;
        if (!search.StoreResults) return;

        if (run != null) workingRows.Add(run);
        bool hasCrossings = workingIntersections.Count > 0;
        foundMatches.Add(new(
            [.. workingTiles], hasCrossings ? [.. workingIntersections] : null, [.. workingRows], hasCrossings ? TileMatchType.MultiRow : type,
            colourMap[SlotOf(workingTiles[0].Position)], search.Swap));
    }

    void FindAdditionalIntersectingRows(bool storeRows)
    {
        for (int i = 0; i < workingTiles.Count; i++)
            if (AddIntersectingRow(workingTiles[i], storeRows)) i = -1; // the new tiles may be crossed, too
    }

    bool AddIntersectingRow(Tile tile, bool storeRows)
    {
        var colour = colourMap[SlotOf(tile.Position)];
        foreach (var direction in DirectionUtils.Directions)
        {
            var next = DirectionUtils.AddDirection(tile.Position, direction);
            if (!Matches(next, colour) || WorkingTilesContainsPoint(next)) continue;

            workingSubRow.Clear();
            workingSubRow.Add(tile);
            AddTilesInRow(workingSubRow, colour, tile.Position, direction);
            AddTilesInRow(workingSubRow, colour, tile.Position, DirectionUtils.OppositeDirection(direction));
            if (workingSubRow.Count < 3) continue;

            if (storeRows) workingRows.Add([.. workingSubRow]);
            workingIntersections.Add(tile);
            foreach (var crossing in workingSubRow)
                if (!WorkingTilesContainsPoint(crossing.Position)) workingTiles.Add(crossing);
            return true;
        }
        return false;
    }

    void AddTilesInRow(List<Tile> row, TileColour colour, BoardPosition origin, Direction direction)
    {
        var position = DirectionUtils.AddDirection(origin, direction);
        while (Matches(position, colour))
        {
            row.Add(tiles[position]!);
            position = DirectionUtils.AddDirection(position, direction);
        }
    }

    bool Matches(BoardPosition position, TileColour colour) => position.IsWithin(min, max) && colourMap[SlotOf(position)] == colour;

    bool IsTaken(BoardPosition position) => position.IsWithin(min, max) && takenSlots[SlotOf(position)];

    bool WorkingTilesContainsPoint(BoardPosition point)
    {
        foreach (var tile in workingTiles)
            if (tile.Position == point) return true;
        return false;
    }

    int SlotOf(BoardPosition position) => position.X * tiles.Height + position.Y;
}

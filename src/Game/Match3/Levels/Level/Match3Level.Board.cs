namespace Lumavale.Match3;

// Makes the board of a level. Making it also tests whether the level can be played.
public sealed partial class Match3Level
{
    /// <summary>
    /// A board with everything that the level places, before its first tick. Throws when no piece can be made from an entry, and names that entry.
    /// </summary>
    /// <param name="copiedGoals">The board's copy of each of the level's goals.</param>
    internal BoardState CreateBoard(IBoardView view, uint seed, Dictionary<Goal, Goal> copiedGoals)
    {
        var min = Bounds.Min;
        var max = Bounds.Max;
        var size = Bounds.Size;
        var board = new BoardState(new()
        {
            Cells = CreateCells(size),
            Tiles = new(size.X, size.Y),
            HorizontalWalls = CreateWalls(size, horizontal: true),
            VerticalWalls = CreateWalls(size, horizontal: false),
            Sections = [.. Sections.OfType<LevelSection>().Select(CreateSection)],
            PreventShufflePositions = PreventShufflePositions.Select(LevelToBoardPos),
            Spawners = Spawners.OfType<Spawner>().Select(CreateSpawner),
            Goals = [.. copiedGoals.Values],
            Properties = GetLevelProperties(),
            View = view,
            UniqueArchetypes = FindBoardTileCellArchetypes(),
            Seed = seed,
        });
        // Pieces of a given colour come first. Random pieces then take other colours than their neighbours, so that the opening stays as it was drawn.
        foreach (var entry in AllTiles().OrderBy(entry => entry.Tile is not StandardColour_TileFactory))
        {
            var position = new BoardPosition(entry.Position.X, size.Y - 1 - entry.Position.Y);
            try { board.PlaceTile(entry.Tile!.CreateTile(position, board, entry)); }
            catch (Exception error) { throw Refuse(entry, $"at {entry.Position}", error); }
        }
        return board;

        // A section is placed by the corner with the smallest Y. Since Y is turned round on the board, that is another corner there.
        LevelSection CreateSection(LevelSection section) => section.Clone(
            new(section.Position.X - min.X, max.Y - BoardState.SectionSize.Height - section.Position.Y), copiedGoals);

        // Entry points are already given in rows of the board. A level that doesn't begin at Y = 0 counts these rows from -min.Y.
        Spawner CreateSpawner(Spawner spawner)
        {
            var copy = spawner.Clone();
            copy.EntryRegions.Offset = new(-min.X, min.Y);
            return copy;
        }
    }

    CellGrid CreateCells(CellPosition size)
    {
        var cells = new CellGrid(size.X, size.Y, size.Layer);
        foreach (var entry in AllCells())
        {
            var anchor = entry.Position with { Y = size.Y - 1 - entry.Position.Y };
            try
            {
                var cell = entry.Cell!.CreateCell(anchor, entry);
                foreach (var position in cell.Covered) cells[new CellPosition(position, cell.Position.Layer)] = cell;
            }
            catch (Exception error) { throw Refuse(entry, $"at {entry.Position.BoardPosition}", error); }
        }
        return cells;
    }

    Grid<bool> CreateWalls(CellPosition size, bool horizontal)
    {
        var walls = new Grid<bool>(size.X, size.Y);
        foreach (var wall in AllWalls())
        {
            if (wall.Horizontal != horizontal) continue;
            var position = new BoardPosition(wall.Position.X, size.Y - 1 - wall.Position.Y);
            if (!walls.Contains(position))
                throw new InvalidOperationException($"Position {position} is outside range of wall array ({size.X}, {size.Y})");
            walls[position] = true;
        }
        return walls;
    }

    /// <summary>
    /// Makes each piece that the level places or may spawn once, on a board that nobody sees, and returns that board. Throws when a piece can't be made.
    /// </summary>
    BoardState TryOutPieces()
    {
        var board = CreateBoard(new HiddenBoardView(), seed: 1, copiedGoals: []);
        foreach (var entry in Tiles)
        {
            var position = LevelToBoardPos(entry.Position);
            if (board.Tiles[position] is { } tile && tile.Size != BoardSize.One && !HasItsPlaces(tile, board))
                throw Refuse(entry, $"at {entry.Position}", new InvalidDataException("It needs free floor for its whole size"));
        }
        foreach (var spawner in Spawners.OfType<Spawner>())
        {
            foreach (var (factory, preset) in FindSpawns(spawner))
            {
                if (factory is not TileFactory tiles) continue;
                var entry = new LevelTile(default, tiles, Preset: preset, CreationSource: CreationSource.Spawner);
                try
                {
                    if (tiles.CreateTile(default, board, entry).Size != BoardSize.One)
                        throw new InvalidDataException("Only pieces of one position can come in");
                }
                catch (Exception error) { throw Refuse(entry, $"from spawner {spawner}", error); }
            }
        }
        return board;
    }

    static bool HasItsPlaces(Tile tile, BoardState board)
    {
        foreach (var position in tile.Covered)
            if (!board.Positioning.CellCanAcceptTile(position) || board.Tiles[position] != tile) return false;
        return true;
    }

    // Everything that the spawner may make. Of a pattern, that includes the steps that don't count for goals.
    IEnumerable<(BaseFactory?, Match3ObstaclePreset?)> FindSpawns(Spawner spawner)
    {
        if (spawner is Pattern_Spawner { Pattern: { } pattern }) return pattern.PatternItems.Select(item => ((BaseFactory?)item.SpawnFactory, item.Preset));
        try { return spawner.SpawnerArchetype.GetPossibleFactories(this, spawner).Select(possible => (possible.Factory, possible.Preset)); }
        catch (InvalidOperationException error) { throw new InvalidDataException($"Level {Name} can't use spawner {spawner}: {error.Message}", error); }
    }

    InvalidDataException Refuse(ILevelTileCell entry, string where, Exception reason)
    {
        string? parameters = entry.PresetObject is { } preset ? string.Join('/', preset.ParameterValues) : entry.ParameterString;
        return new($"Level {Name} can't make {entry.Factory?.Key} \"{parameters}\" {where}: {reason.Message}", reason);
    }
}

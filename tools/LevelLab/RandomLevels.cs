using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>
/// Makes random levels with holes, passages, walls, empty floor and power-ups. On some boards pieces fall in all directions. On others there are obstacles and
/// covers from the authored levels, also one above the other in places where no author would put them.
/// </summary>
public sealed class RandomLevels
{
    /// <summary>Largest number of small covers at one position.</summary>
    internal const int MostCovers = 3;

    readonly CellFactory floor = Assets.Load<CellFactory>("kinds/floor/floor"), passage = Assets.Load<CellFactory>("kinds/floor/passage");
    readonly CellFactory[] turned = [.. new[] { "up", "left", "right" }.Select(way => Assets.Load<CellFactory>("kinds/floor/flows-" + way))];
    readonly TileFactory anyColour = Assets.Load<TileFactory>("kinds/colours/any");
    readonly TileFactory[] powerUps = [.. Assets.LoadAll<Bomb_Factory>("kinds/power-ups")];
    readonly BaseSpawnerArchetype spawner = Assets.Load<BaseSpawnerArchetype>("kinds/colours/spawner");
    readonly Obstacle[] obstacles;
    readonly LevelCell[] covers;
    readonly RandomGround extras;

    /// <summary>A tile of a level, and the other positions that it covers, relative to its own.</summary>
    readonly record struct Obstacle(LevelTile Entry, BoardPosition[] Others);

    public RandomLevels(IEnumerable<Match3Level> authored)
    {
        var levels = authored.ToArray();
        obstacles = [.. levels.SelectMany(FindObstacles).DistinctBy(obstacle => obstacle.Entry)];
        var bySize = levels.SelectMany(level => level.Cells).Where(cell => cell.Position.Layer > 0).Select(cell => cell with { Position = default }).Distinct()
            .ToLookup(cell => cell.Cell!.GetSize(cell) == BoardSize.One);
        covers = [.. bySize[true]];
        extras = new([.. bySize[false]]);
    }

    public Match3Level Create(RandomStream chance)
    {
        int width = chance.NextInt(3, 10);
        int height = chance.NextInt(3, 10);
        // How often each of these occurs, as a share of the positions.
        float holes = chance.NextFloat() / 4;
        float passages = chance.NextFloat() / 6;
        float walls = chance.NextFloat() / 6;
        float free = chance.NextFloat() / 4;
        float turns = chance.NextInt(4) == 0 ? 0.2f : 0;
        float powerUpShare = chance.NextInt(4) == 0 ? 0.5f : 0.05f;
        float blocked = chance.NextInt(2) == 0 ? 0.2f : 0;
        float covered = chance.NextInt(2) == 0 ? 0.2f : 0;
        // Each board has only a few kinds, so that pieces which affect each other often meet.
        var mixed = chance.Shuffled(obstacles).Take(chance.NextInt(1, 8)).ToArray();
        var level = new Match3Level
        {
            Name = "by chance",
            AvailableColourTiles =
            [
                .. Enumerable.Range(0, chance.NextInt(4, 7)).Select(colour => new AvailableColour((TileColour)colour, 0.5f + chance.NextFloat())),
            ],
            Spawners =
            [
                new RandomColour_Spawner
                {
                    SpawnerArchetype = spawner,
                    EntryRegions = new() { Points = [.. Enumerable.Range(0, width).Select(x => new BoardPosition(x, 0))] },
                },
            ],
        };
        var cells = new List<LevelCell>();
        var tiles = new List<LevelTile>();
        var wallsMade = new List<LevelWall>();
        var taken = new HashSet<BoardPosition>();
        for (int x = 0; x < width; x++)
        {
            for (int y = 0; y < height; y++)
            {
                if (Happens(walls)) wallsMade.Add(new((x, y), chance.NextBool()));
                bool isTaken = taken.Contains((x, y));
                // The first and the last cell always exist, so that the board has the intended size.
                if (!isTaken && (x, y) != (0, 0) && (x, y) != (width - 1, height - 1) && Happens(holes)) continue;
                var ground = isTaken ? floor
                    : Happens(passages) ? passage
                    : Happens(turns) ? turned[chance.NextInt(turned.Length)]
                    : floor;
                cells.Add(new(new(x, y, 0), ground));
                if (ground == passage) continue;
                if (!isTaken && !Happens(free) && !(Happens(blocked) && TryPlace(mixed[chance.NextInt(mixed.Length)], (x, y))))
                    tiles.Add(new((x, y), Happens(powerUpShare) ? powerUps[chance.NextInt(powerUps.Length)] : anyColour));
                if (!Happens(covered)) continue;
                // The covers are in a random order, and each kind is used once.
                var stack = chance.Shuffled(covers).DistinctBy(cover => cover.Cell!.CellArchetype).Take(chance.NextInt(1, MostCovers + 1));
                cells.AddRange(stack.Select((cover, i) => cover with { Position = new(x, y, i + 1) }));
            }
        }
        // There are no belts beside a honey jar, because a belt would carry the piece away that honey flows over.
        var jars = tiles.Where(tile => tile.Tile is HoneyComb_TileFactory).Select(tile => tile.Position).ToArray();
        extras.AddTo(cells, [.. tiles.Where(tile => tile.Tile == anyColour && !jars.Any(tile.Position.IsNextTo)).Select(tile => tile.Position)], chance);
        level.Cells = [.. cells];
        level.Tiles = [.. tiles];
        level.Walls = [.. wallsMade];
        if (chance.NextInt(4) == 0) Divide(level, (width, height), chance);
        else
        {
            var colours = new CollectColourTiles_Goal { Targets = [new(TileColour.Red, 20), new(TileColour.Green, 20), new(TileColour.Pink, 30)] };
            level.Goals = [colours, .. WantAllOf(level)];
        }
        return level;

        bool Happens(float share) => chance.NextFloat() < share;

        bool TryPlace(Obstacle obstacle, BoardPosition position)
        {
            var others = Array.ConvertAll(obstacle.Others, other => position + other);
            if (Array.Exists(others, other => !other.IsWithin(position, (width - 1, height - 1)) || taken.Contains(other))) return false;
            taken.UnionWith(others);
            tiles.Add(obstacle.Entry with { Position = position });
            return true;
        }
    }

    /// <summary>
    /// Divides the level into two sections, side by side or one above the other. The border can cut through obstacles. Each section has its own goals.
    /// </summary>
    static void Divide(Match3Level level, BoardPosition size, RandomStream chance)
    {
        bool isAcross = chance.NextBool();
        var view = BoardState.SectionSize;
        int border = chance.NextInt(1, isAcross ? size.Y : size.X);
        // A section's left column and top row are its border, which isn't in play.
        LevelSection[] sections = isAcross
            ? [new((-1, border)), new((-1, border - view.Height + 1))]
            : [new((border - 1, 0)), new((border - view.Width, 0))];
        // Pieces that can fall, and covers without a piece, may be gone before their section is played, so no goal asks for them. Of several honeycombs in a
        // row, only the first one stays a honeycomb, even when the border is between them.
        var board = new BoardController(level, new HiddenBoardView(), 1).BoardState;
        var staying = level.Tiles.Where(tile => !tile.Tile!.TileArchetype.CanFall
            && (tile.Tile is not HoneyComb_TileFactory || board.Tiles[level.LevelToBoardPos(tile.Position)] is HoneyComb_Tile)).ToArray();
        var covered = level.Tiles.Select(tile => tile.Position).ToHashSet();
        level.Sections = chance.NextBool() ? sections : [sections[1], sections[0]];
        foreach (var section in sections)
        {
            // In half of the levels the first section is short.
            bool isShort = section == level.Sections[0] && chance.NextBool();
            var goals = isShort ? [new CollectColourTiles_Goal { Targets = [new(TileColour.Green, 5)] }] : WantAllOf(new()
            {
                Cells =
                [
                    .. level.Cells.Where(cell => IsInside(cell.Position.BoardPosition) && cell.Cell is not Ice_CellFactory
                        && (cell.Position.Layer == 0 || covered.Contains(cell.Position.BoardPosition))),
                ],
                Tiles = [.. staying.Where(tile => IsInside(tile.Position))],
            });
            section.ProgressionConditions = [.. goals.Select(goal => new CompleteGoal_Condition { Goal = goal })];
            level.Goals = [.. level.Goals, .. goals];

            bool IsInside(BoardPosition position) => ((isAcross ? position.Y : position.X) >= border) == (section == sections[0]);
        }
    }

    /// <summary>Makes goals for everything that the level contains, and for the carpets that its pieces will lay.</summary>
    static Goal[] WantAllOf(Match3Level level)
    {
        var goals = level.GetPotentialGoals().Values.Select(supply => supply.Goal).Where(goal => goal is not CollectColourTiles_Goal).ToList();
        if (level.Tiles.Select(tile => tile.Tile).OfType<ICellCreatorFactory>().Distinct().ToArray() is not { Length: > 0 } creators) return [.. goals];
        if (goals.Find(goal => goal is CollectCells_Goal) is not { } carpets) goals.Add(carpets = new CollectCells_Goal());
        foreach (var creator in creators) carpets.AddToGoal(creator.CreatedCellFactory!, 0); // the number rises with each carpet that is laid
        return [.. goals];
    }

    // Finds the obstacles of a level. Their sizes are read from a board, where Y grows downwards.
    static IEnumerable<Obstacle> FindObstacles(Match3Level level)
    {
        var board = new BoardController(level, new HiddenBoardView(), 1, tickUntilRest: false).BoardState;
        foreach (var entry in level.Tiles)
        {
            if (board.Tiles[level.LevelToBoardPos(entry.Position)] is not { } tile || tile is Bomb_Tile) continue;
            if (tile.TileArchetype is StandardColour_TileArchetype and not Wildcard_TileArchetype) continue;
            var others = new List<BoardPosition>();
            foreach (var position in tile.Covered)
                if (position != tile.Position) others.Add((position.X - tile.Position.X, tile.Position.Y - position.Y));
            yield return new(entry with { Position = default }, [.. others]);
        }
    }
}

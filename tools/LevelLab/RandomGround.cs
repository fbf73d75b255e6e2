using Lumavale.Match3;

namespace Lumavale.LevelLab;

/// <summary>Adds larger things to a random level: a large cover, a ring of belts, a pair of portals.</summary>
sealed class RandomGround(LevelCell[] largeCovers)
{
    /// <summary>How likely each of them is, from 0 to 1.</summary>
    const float Share = .25f;

    readonly CellFactory floor = Assets.Load<CellFactory>("kinds/floor/floor");
    readonly CellFactory portal = Assets.Load<CellFactory>("kinds/portal/in-1"), receiver = Assets.Load<CellFactory>("kinds/portal/out-1");
    readonly CellFactory[] belts = [.. Enum.GetNames<Direction>().Select(way => Assets.Load<CellFactory>("kinds/conveyor-belt/" + way.ToLowerInvariant()))];

    /// <param name="free">Positions without an obstacle. In a level, Y grows upwards.</param>
    public void AddTo(List<LevelCell> cells, HashSet<BoardPosition> free, RandomStream chance)
    {
        var floors = cells.Where(cell => cell.Cell == floor).Select(cell => cell.Position.BoardPosition).ToHashSet();
        free.IntersectWith(floors);
        if (largeCovers.Length > 0)
        {
            var cover = largeCovers[chance.NextInt(largeCovers.Length)];
            if (Take(cover.Cell!.GetSize(cover), floors) is { } corner) cells.Add(cover with { Position = new(corner, RandomLevels.MostCovers + 1) });
        }
        if (Take(new(2, 2), free) is { } ring)
        {
            Lay(belts[(int)Direction.Right], ring);
            Lay(belts[(int)Direction.Up], ring + (1, 0));
            Lay(belts[(int)Direction.Left], ring + (1, 1));
            Lay(belts[(int)Direction.Down], ring + (0, 1));
        }
        if (Take(BoardSize.One, free) is { } entrance)
        {
            Lay(portal, entrance);
            // Some portals have no exit; they are plain floor.
            if (Take(BoardSize.One, free, share: .9f) is { } exit) Lay(receiver, exit);
        }

        // Sometimes takes an area of this size out of the positions. Returns its lower left corner, or null when it took none.
        BoardPosition? Take(BoardSize size, HashSet<BoardPosition> positions, float share = Share)
        {
            var corners = positions.Where(corner => Area(corner).All(positions.Contains)).ToArray();
            if (corners.Length == 0 || chance.NextFloat() >= share) return null;
            var taken = corners[chance.NextInt(corners.Length)];
            positions.ExceptWith(Area(taken));
            return taken;

            IEnumerable<BoardPosition> Area(BoardPosition corner) =>
                Enumerable.Range(0, size.Width * size.Height).Select(i => corner + (i / size.Height, i % size.Height));
        }

        void Lay(CellFactory ground, BoardPosition position)
        {
            int index = cells.FindIndex(cell => cell.Position == new CellPosition(position, 0));
            cells[index] = new(new(position, 0), ground);
        }
    }
}

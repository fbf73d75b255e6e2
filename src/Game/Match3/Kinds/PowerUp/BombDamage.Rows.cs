namespace Lumavale.Match3;

// Rockets.
public static partial class BombDamage
{
    public static void DamageHorizontalRowTiles(BoardPosition position, BoardState board)
    {
        StartRocket(Direction.Left, position, board, hitStartPosition: true);
        StartRocket(Direction.Right, position, board, hitStartPosition: false);
    }

    public static void DamageVerticalRowTiles(BoardPosition position, BoardState board)
    {
        StartRocket(Direction.Down, position, board, hitStartPosition: true);
        StartRocket(Direction.Up, position, board, hitStartPosition: false);
    }

    /// <summary>One row and one column.</summary>
    public static void DamageBothRowTiles(BoardPosition position, BoardState board)
    {
        DamageVerticalRowTiles(position, board);
        StartRocket(Direction.Left, position, board, hitStartPosition: false);
        StartRocket(Direction.Right, position, board, hitStartPosition: false);
    }

    /// <summary>Three rows, then three columns.</summary>
    public static void DamageTripleRowTiles(Bomb_Tile bombTile, BoardState board) => board.Start(DamageTripleRow(bombTile, board));

    static async Task DamageTripleRow(Bomb_Tile bombTile, BoardState board)
    {
        var centre = bombTile.Position;
        var above = centre - (0, 1);
        var below = centre + (0, 1);
        board.Fire(RocketDamage.RocketRunning, bombTile);
        board.Damage(centre, 1, centre);
        bool belowIsOpen = PropogateDamage(board.Damage(below, 1, centre));
        bool aboveIsOpen = PropogateDamage(board.Damage(above, 1, centre));
        // A spreading cell is copied only above and below: rockets carry none along.
        if (board.Positioning.AnyCellHasTag(centre, CellTag.DamageSpreadable, out var spreadableCell))
        {
            SpawnSpreadable(spreadableCell, above, board);
            SpawnSpreadable(spreadableCell, below, board);
        }

        var damagedTileIds = new Dictionary<uint, bool>(); // true for tiles that take only one hit
        foreach (var direction in (ReadOnlySpan<Direction>)[Direction.Right, Direction.Left])
        {
            var beside = DirectionUtils.AddDirection(centre, direction);
            foreach (int row in (ReadOnlySpan<int>)[0, -1, 1]) StartRocket(direction, beside + (0, row), board, hitStartPosition: true, damagedTileIds);
        }
        await board.Animation.WaitDelay(Timings(board).LargeBombComboRowDelay);
        // The places right below and above the middle are hit a second time, unless what stood there stops blasts.
        foreach (var (direction, start, isOpen) in new[] { (Direction.Down, below, belowIsOpen), (Direction.Up, above, aboveIsOpen) })
        {
            if (isOpen) StartRocket(direction, start, board, hitStartPosition: true, damagedTileIds);
            StartRocket(direction, start - (1, 0), board, hitStartPosition: false, damagedTileIds);
            StartRocket(direction, start + (1, 0), board, hitStartPosition: false, damagedTileIds);
        }
    }

    static void StartRocket(
        Direction direction, BoardPosition position, BoardState board, bool hitStartPosition, Dictionary<uint, bool>? damagedTileIds = null)
    {
        var timings = Timings(board);
        board.Start(RocketDamage.DamageLineOfTiles(
            direction, position, board, timings.RowBombDamageSpreadSpeed, timings.RowBombTileFallDelay, hitStartPosition, damagedTileIds));
    }
}

namespace Lumavale.Match3;

/// <summary>
/// Damage that spreads from the middle in rings and hits each position once. Rays decide what it reaches: a piece that stops blasts shields
/// what lies behind it. Pieces that leave their place before the blast gets there are hit at its end, wherever they are.
/// </summary>
sealed class Blast
{
    readonly BoardPosition centre;
    readonly BoardState board;
    readonly Tile? source;
    readonly CarriedCell carriedCell;
    readonly HeldCells heldCells;

    // The power-ups of a disco ball's combination use the same two sets; the constructor finds them.
    readonly HashSet<BoardPosition> hitPositions = [];
    readonly HashSet<uint> hitOnceTileIds = [];

    readonly List<List<BoardPosition>> rings = [];
    readonly List<Tile> reachedTiles = [];
    readonly HashSet<Tile> hitTiles = [];

    Blast(BoardPosition centre, BoardState board, Cell? spreadableCell, Tile? source)
    {
        this.centre = centre;
        this.board = board;
        this.source = source;
        carriedCell = new(board, spreadableCell);
        heldCells = new(board);
        if (source is Bomb_Tile { SharedDamageStorageId: { } key } && board.GetFlexibleCustomData(key) is SharedDamageContainer shared)
        {
            hitPositions = shared.HitTiles;
            hitOnceTileIds = shared.HitAOEOneDamageTileIds;
        }
    }

    /// <summary>A blast in square rings. The power-up in the middle is the source of the damage.</summary>
    public static Blast Square(BoardPosition centre, int radius, BoardState board, Cell? spreadableCell)
    {
        board.Positioning.TryGetTileAtPosition(centre, out var source);
        var blast = new Blast(centre, board, spreadableCell, source);
        for (int x = centre.X - radius; x <= centre.X + radius; x++)
        {
            blast.CastRay((x, centre.Y + radius));
            blast.CastRay((x, centre.Y - radius));
        }
        for (int y = centre.Y - radius + 1; y < centre.Y + radius; y++)
        {
            blast.CastRay((centre.X - radius, y));
            blast.CastRay((centre.X + radius, y));
        }
        return blast;
    }

    /// <summary>A blast in circular rings.</summary>
    public static Blast Circle(BoardPosition centre, int radius, BoardState board, Cell? spreadableCell)
    {
        var blast = new Blast(centre, board, spreadableCell, null);
        for (int ring = 0; ring <= radius; ring++)
        {
            blast.rings.Add([]);
            for (int slot = 0; slot < board.Tiles.Slots.Length; slot++)
            {
                var position = board.Tiles.PositionOf(slot);
                var away = position - centre;
                if ((int)MathF.Ceiling(MathF.Sqrt(away.X * away.X + away.Y * away.Y)) != ring) continue;
                if (board.IsInPlay(position) && blast.CastRayAt(position)) blast.rings[ring].Add(position);
            }
        }
        return blast;
    }

    /// <param name="spreadSpeed">Seconds from ring to ring.</param>
    /// <param name="holdTime">Seconds for which nothing falls into the crater.</param>
    public async Task Run(float spreadSpeed, float holdTime)
    {
        try
        {
            bool first = true;
            foreach (var ring in rings)
            {
                if (ring.Count == 0) continue;
                if (!first) await board.Animation.WaitDelay(spreadSpeed);
                first = false;
                foreach (var position in ring) Hit(position);
            }
            // Tiles that have moved away are hit now. A circle that is larger than the board leaves them out: its last ring is empty.
            if (rings is [.., { Count: > 0 }])
                foreach (var tile in reachedTiles) HitElsewhere(tile);
        }
        finally
        {
            board.Start(heldCells.ReleaseAfter(board.Animation.WaitDelay(holdTime)));
        }
        board.InvokeOnGroupTileDamaged(reachedTiles);
    }

    // Adds the positions up to the rim to their rings. The ray ends with the area in play. A tile that stops blasts ends only the first ray that comes to it.
    void CastRay(BoardPosition rim)
    {
        carriedCell.StartRay();
        foreach (var position in PositionUtilities.GetPointsOnLine(centre, rim))
        {
            if (!board.IsInPlay(position)) return;
            int distance = Math.Max(Math.Abs(position.X - centre.X), Math.Abs(position.Y - centre.Y));
            if (distance == rings.Count) rings.Add([]);
            rings[distance].AddUniqueValue(position);

            if (board.Tiles[position] is { } tile)
            {
                if (reachedTiles.Contains(tile)) continue;
                reachedTiles.Add(tile);
                if (!BombDamage.PropogateDamage(tile)) return;
            }
            carriedCell.Pass(position);
        }
    }

    // Returns false when a tile shields the target.
    bool CastRayAt(BoardPosition target)
    {
        carriedCell.StartRay();
        bool isReached = true;
        foreach (var position in PositionUtilities.GetPointsOnLine(centre, target))
        {
            carriedCell.Pass(position);
            if (!isReached || !board.Positioning.TryGetTileAtPosition(position, out var tile)) continue;
            reachedTiles.AddUniqueValue(tile);
            if (!BombDamage.PropogateDamage(tile) && position != target) isReached = false;
        }
        return isReached;
    }

    void Hit(BoardPosition position)
    {
        if (hitPositions.Contains(position)) return;
        heldCells.Add(board.Positioning.GetCellAtPosition(position, mustHoldTiles: true));
        if (board.Tiles[position] is { } tile && !BombDamage.ClaimHit(tile, hitOnceTileIds))
        {
            board.DamageOnlyCells(position, 1);
            hitTiles.Add(tile);
        }
        else if (board.Damage(position, 1, centre, source) is { } hit)
        {
            hitTiles.Add(hit);
            hitPositions.Add(position);
        }
        carriedCell.LeaveAt(position);
    }

    void HitElsewhere(Tile tile)
    {
        if (hitTiles.Contains(tile) || hitPositions.Contains(tile.Position) || !BombDamage.ClaimHit(tile, hitOnceTileIds)) return;
        tile.Damage(1, board, centre, source);
        carriedCell.LeaveAt(tile.Position);
    }
}

namespace Lumavale.Match3;

/// <summary>One run of <see cref="RocketDamage.DamageLineOfTiles"/>.</summary>
sealed class RocketLine
{
    readonly BoardPosition origin;
    readonly BoardPosition step;
    readonly BoardState board;
    readonly Dictionary<uint, bool> damagedTileIds;
    readonly bool destroyTileAndCell;
    readonly Tile? tileAtOrigin;

    // Tiles that stood in the line at the start and are not hit yet. A large tile is listed once for each of its positions, and so the
    // cells at its corner can be hit twice.
    readonly List<Tile> waitingTiles = [];

    public RocketLine(
        Direction direction, BoardPosition origin, BoardState board, Dictionary<uint, bool> damagedTileIds, bool destroyTileAndCell)
    {
        this.origin = origin;
        step = DirectionUtils.GetDirectionVector(direction);
        this.board = board;
        this.damagedTileIds = damagedTileIds;
        this.destroyTileAndCell = destroyTileAndCell;
        if (board.IsInPlay(origin)) tileAtOrigin = board.Tiles[origin];
        for (var position = origin + step; board.IsInPlay(position); position += step)
            if (board.Tiles[position] is { } tile) waitingTiles.Add(tile);
    }

    public async Task Run(float secondsPerCell, float freezeTime, bool hitStartPosition)
    {
        var heldCells = new HeldCells(board);
        for (var position = origin; board.IsInPlay(position); position += step) heldCells.Add(board.Positioning.GetCellAtPosition(position));
        var freezeDelay = board.Animation.WaitDelay(freezeTime);
        try
        {
            if (tileAtOrigin != null) Remember(tileAtOrigin);
            if (hitStartPosition) board.Damage(origin, destroyTileAndCell ? int.MaxValue : 1, origin);
            await board.Animation.WaitDelay(secondsPerCell);
            float delay = 0;
            for (var position = origin + step; board.IsInPlay(position); position += step)
            {
                if (board.Positioning.CellExistsAtPosition(position))
                {
                    var tile = board.Tiles[position];
                    board.Start(Hit(position, tile, delay + (tile?.TileArchetype.RocketDamageTimeOffset ?? 0)));
                }
                delay += secondsPerCell;
            }
        }
        finally
        {
            board.Start(heldCells.ReleaseAfter(freezeDelay));
        }
    }

    async Task Hit(BoardPosition position, Tile? tile, float delay)
    {
        await board.Animation.WaitDelay(delay);
        if (tile != null && (!board.IsInPlay(position) || IsDone(tile)))
        {
            board.DamageOnlyCells(position, 1); // nothing happens if the position is out of play by now
            return;
        }
        if (tile != null) Remember(tile);
        var found = board.Damage(position, 1, origin, tileAtOrigin, destroyTileAndCell);
        if (destroyTileAndCell && found is not Bomb_Tile)
            for (int hits = HitsLeft(position, tile); hits > 0; hits--) found = board.Damage(position, 1, origin, tileAtOrigin, forceHitTile: true);
        if (found != null) waitingTiles.Remove(found);
        HitTilesBehind(position);
    }

    // Hits tiles that left their place before the rocket came there.
    void HitTilesBehind(BoardPosition position)
    {
        for (int i = 0; i < waitingTiles.Count; i++)
        {
            var tile = waitingTiles[i];
            if (!IsBehind(tile.Position, position)) continue;
            waitingTiles.RemoveAt(i);
            i--;
            if (IsDone(tile))
            {
                board.DamageOnlyCells(tile.Position, 1);
                continue;
            }
            Remember(tile);
            tile.Damage(1, board, origin, tileAtOrigin);
        }
    }

    // A tile takes as many more hits as flyers may aim at it. No hit harms a curtain.
    int HitsLeft(BoardPosition position, Tile? tile) => Math.Max(
        tile?.SimaltaniousHomingTargets ?? 0,
        board.Positioning.TryGetTopLayerCellAtPosition(position, out var cell) && cell.CellArchetype is not Curtain_CellArchetype ? cell.Health : 0);

    bool IsBehind(BoardPosition position, BoardPosition rocket) =>
        (rocket.X - position.X) * step.X + (rocket.Y - position.Y) * step.Y > 0;

    // True when the tile was hit and takes only one hit.
    bool IsDone(Tile tile) => damagedTileIds.GetValueOrDefault(tile.TileArchetype.TileIdTrackedByMatchOrDamage(tile));

    void Remember(Tile tile) =>
        damagedTileIds.TryAdd(tile.TileArchetype.TileIdTrackedByMatchOrDamage(tile), tile.TileArchetype.AoEDoesOneDamageTo(tile));
}

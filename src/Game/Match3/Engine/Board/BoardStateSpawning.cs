namespace Lumavale.Match3;

/// <summary>
/// Brings tiles onto a board. A tile that a rule has queued comes to its own position as soon as that is free. Spawners fill the free cells of their entry
/// regions with new tiles.
/// </summary>
public sealed class BoardStateSpawning(BoardState boardState)
{
    static readonly Action<Tile, BoardState> fallOnceShown = (tile, board) => tile.Fall(tile.Position, board);

    readonly List<Tile> spawnQueue = [];
    bool tileSpawnsStalled;

    /// <summary>False when spawners give no tiles; queued ones still come.</summary>
    public bool SpawningEnabled { get; set; } = true;

    /// <summary>True when the queue is empty or none of its tiles finds room, so that the board may rest.</summary>
    public bool NoPendingSpawns => tileSpawnsStalled || spawnQueue.Count == 0;

    /// <summary>Queues a tile for its own position.</summary>
    public void SpawnTile(Tile tile)
    {
        spawnQueue.Add(tile);
        tileSpawnsStalled = false;
    }

    public void SpawnQueuedTiles()
    {
        // A power-up can be set off while it is still in the queue.
        spawnQueue.RemoveAll(static tile => tile.State == TileState.Destroyed);
        bool hasPlacedAny = false;
        for (int i = 0; i < spawnQueue.Count; i++)
        {
            var tile = spawnQueue[i];
            if (!HasRoom(tile)) continue;
            spawnQueue.RemoveAt(i);
            i--;
            Place(tile, fallsInAnyCase: false);
            hasPlacedAny = true;
        }
        if (!hasPlacedAny) tileSpawnsStalled = true;
    }

    public void SpawnNewTiles()
    {
        if (!SpawningEnabled) return;
        for (int x = 0; x < boardState.Tiles.Width; x++)
        {
            for (int y = 0; y < boardState.Tiles.Height; y++)
            {
                if (FindSpawner((x, y)) is { } spawner)
                    Place(spawner.SpawnerArchetype.Spawn(spawner, (x, y), boardState), fallsInAnyCase: true);
            }
        }
    }

    /// <summary>True when <see cref="SpawnNewTiles"/> would place a tile now.</summary>
    public bool CanSpawnNewTiles()
    {
        if (!SpawningEnabled) return false;
        for (int x = 0; x < boardState.Tiles.Width; x++)
            for (int y = 0; y < boardState.Tiles.Height; y++)
                if (FindSpawner((x, y)) != null) return true;
        return false;
    }

    public bool SpawnQueueHasPendingTileAtPos(BoardPosition position)
    {
        foreach (var tile in spawnQueue)
            if (tile.Position == position) return true;
        return false;
    }

    /// <summary>The first spawner that has a tile for the position, whatever stands there; null when none has.</summary>
    internal Spawner? FindSupply(BoardPosition position)
    {
        foreach (var spawner in boardState.Spawners)
            if (spawner.EntryRegions.ContainsPoint(position) && spawner.SpawnerArchetype.CanSpawn(spawner, position, boardState)) return spawner;
        return null;
    }

    bool HasRoom(Tile tile)
    {
        foreach (var position in tile.Covered)
            if (boardState.Positioning.TryGetTileAtPosition(position, out _)) return false;
        return true;
    }

    // The spawner that fills the position now. Null when something stands there, is on its way there or keeps the position free.
    Spawner? FindSpawner(BoardPosition position)
    {
        if (boardState.Tiles[position] != null) return null;
        foreach (var cell in boardState.Cells.At(position))
        {
            if (cell is { CellArchetype.AllowTiles: true, ExtendedFallTile: null, TemporarilyPreventFallingCount: 0 })
                return SpawnQueueHasPendingTileAtPos(position) ? null : FindSupply(position);
        }
        return null;
    }

    // A spawner's tile falls in any case, so that it lands even if it goes no further.
    void Place(Tile tile, bool fallsInAnyCase)
    {
        boardState.PlaceTile(tile);
        tile.State = tile.TileArchetype.CanFall && boardState.Positioning.TileCanFall(tile) ? TileState.Falling : TileState.AtRest;
        tile.RunAnimation(
            new(BoardAnimations.TileSpawned, tile), fallsInAnyCase || tile.State == TileState.Falling ? fallOnceShown : null, boardState);
        tile.TileArchetype.OnSpawned(tile, boardState);
    }
}

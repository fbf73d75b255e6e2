namespace Lumavale.Match3;

/// <summary>
/// Brings tiles onto a board: those that rules have queued, each at its own position once that is free, and new ones from the spawners
/// in free cells of their entry regions.
/// </summary>
public sealed class BoardStateSpawning(BoardState boardState)
{
    /// <summary>When off, spawners give no tiles; queued ones still come.</summary>
    public bool SpawningEnabled { get; set; } = true;

    /// <summary>The queue is empty or stuck, so the board may rest.</summary>
    public bool NoPendingSpawns => throw new NotImplementedException();

    /// <summary>Queues a tile for its own position.</summary>
    public void SpawnTile(Tile tile) => throw new NotImplementedException();

    public void SpawnQueuedTiles() => throw new NotImplementedException();

    public void SpawnNewTiles() => throw new NotImplementedException();

    /// <summary><see cref="SpawnNewTiles"/> would place a tile now.</summary>
    public bool CanSpawnNewTiles() => throw new NotImplementedException($"{boardState}");

    public bool SpawnQueueHasPendingTileAtPos(BoardPosition position) => throw new NotImplementedException();
}

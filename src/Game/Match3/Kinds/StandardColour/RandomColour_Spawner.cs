namespace Lumavale.Match3;

/// <summary>The colour spawner's progress on one board.</summary>
public sealed class RandomColour_Spawner : Spawner
{
    Dictionary<(uint Tick, BoardPosition Position), StandardColour_TileFactory> pendingTileSpawns = [];

    /// <summary>Number of pieces whose colour was drawn freely in the bonus at the end of a level.</summary>
    public uint EORSpawns { get; set; }

    public uint TotalSpawnCount { get; set; }

    /// <summary>The piece that comes in at that position in that tick is made by this factory.</summary>
    public void AddPendingSpawn(uint tick, BoardPosition position, StandardColour_TileFactory factory) => pendingTileSpawns[(tick, position)] = factory;

    public bool HasPendingSpawn(uint tick, BoardPosition position) => pendingTileSpawns.ContainsKey((tick, position));

    /// <summary>Takes out what was planned, if anything.</summary>
    public StandardColour_TileFactory? RemovePendingSpawn(uint tick, BoardPosition position)
    {
        pendingTileSpawns.Remove((tick, position), out var factory);
        return factory;
    }

    public void ClearPendingSpawns() => pendingTileSpawns.Clear();

    public override Spawner Clone()
    {
        var copy = (RandomColour_Spawner)base.Clone();
        copy.pendingTileSpawns = [];
        return copy;
    }
}

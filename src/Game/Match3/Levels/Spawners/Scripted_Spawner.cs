namespace Lumavale.Match3;

/// <summary>Gives a fixed list of tiles, once.</summary>
public sealed class Scripted_Spawner : Spawner
{
    /// <summary>All tiles given in one tick are the same.</summary>
    public bool SpawnMatchingOnSameTick { get; set; }

    public TileFactory?[] SpawnList { get; set; } = [];
}

namespace Lumavale.Match3;

/// <summary>A fixed number of pieces out of a few colours.</summary>
public sealed class ColourLimited_Spawner : Spawner
{
    public int SpawnCount { get; set; }

    public TileColour[] AvailableColours { get; set; } = [];
}

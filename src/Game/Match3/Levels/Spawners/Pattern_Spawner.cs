namespace Lumavale.Match3;

/// <summary>Follows a pattern once: all its positions together, or each by itself.</summary>
public sealed class Pattern_Spawner : Spawner
{
    /// <summary>All tiles given in one tick are the same.</summary>
    public bool SpawnMatchingOnSameTick { get; set; }

    public bool IndependentSpawnPoints { get; set; }

    public Match3SpawnerPatternPreset? Pattern { get; set; }
}

namespace Lumavale.Match3;

/// <summary>Gives a list of tiles with parameters, once or for ever.</summary>
public sealed class Parameter_Scripted_Spawner : Spawner
{
    /// <summary>All tiles given in one tick are the same.</summary>
    public bool SpawnMatchingOnSameTick { get; set; }

    public bool SpawnInfinite { get; set; }

    public PropertyConfig[] PropertyConfigurations { get; set; } = [];
}

namespace Lumavale.Match3.View;

public enum PFXSpawnType
{
    /// <summary>The effect plays once for each call of <see cref="Match3PFXSpawner.SpawnPFX"/>.</summary>
    Manual = 0,

    /// <summary>The effect plays all the time, wherever the object goes.</summary>
    Update = 1,
}

/// <summary>Plays one of the board's effects where its object is; an animation can call it.</summary>
public sealed class Match3PFXSpawner : Component
{
    CancellationTokenSource? emission;

    public Match3PFXType PFXType { get; set; }

    /// <summary>The object at which <see cref="SpawnPFX"/> plays the effect; null for the spawner's own.</summary>
    public SceneObject? SpawnLocation { get; set; }

    public PFXSpawnType SpawnType { get; set; }

    public void SpawnPFX()
    {
        var place = (SpawnLocation ?? Object).Position;
        if (Service.TryGet<IMatch3Service>()?.BoardUI?.BoardContainer is { } board && board.Exists()) place = board.ToLocal(place);
        Service.TryGet<Match3EffectsService>()?.SpawnPFX(PFXType, place);
    }

    protected override void OnEnable()
    {
        if (SpawnType != PFXSpawnType.Update || Service.TryGet<Match3EffectsService>() is not { } effects) return;
        emission = new();
        effects.GetReusedBurstParticle(PFXType).EmitUpdate(Object, cancelToken: emission.Token).Forget(Name);
    }

    protected override void OnDisable()
    {
        emission?.Cancel();
        emission = null;
    }
}

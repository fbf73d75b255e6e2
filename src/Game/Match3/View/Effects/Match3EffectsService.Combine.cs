namespace Lumavale.Match3.View;

// Two power-ups that become one.
public sealed partial class Match3EffectsService
{
    SceneObjectRecycler BoosterCombines => boosterCombineRecycler ?? throw new InvalidOperationException("boosterCombineRecycler is null");

    /// <summary>Begins and answers the object, which belongs to the caller from now on.</summary>
    public SceneObject SpawnBoosterCombine(BoosterCombineInformation pair, CancellationToken cancellationToken)
    {
        var combined = BoosterCombines.GetNew();
        combined.Get<BoosterCombineEffect>()!.PlayBoosterCombine(pair, cancellationToken).Forget(combined.Name);
        return combined;
    }

    /// <summary>Ends when the two are one; nothing of it is left then.</summary>
    public async Task SpawnBoosterCombineAsync(BoosterCombineInformation pair, CancellationToken cancellationToken)
    {
        var combined = BoosterCombines.GetNew();
        try { await combined.Get<BoosterCombineEffect>()!.PlayBoosterCombine(pair, cancellationToken); }
        finally { BoosterCombines.Release(combined); }
    }

    /// <summary>For objects of the pool only.</summary>
    public void ReleaseCombineEffect(SceneObject? combined)
    {
        if (BoosterCombines.Owns(combined)) BoosterCombines.Release(combined);
    }
}

namespace Lumavale.Match3.View;

// Two power-ups that become one.
public sealed partial class Match3EffectsService
{
    SceneObjectRecycler BoosterCombines => boosterCombineRecycler ?? throw new InvalidOperationException("boosterCombineRecycler is null");

    /// <summary>Begins to show how two power-ups become one, and returns the object that shows it. From now on this belongs to the caller.</summary>
    public SceneObject SpawnBoosterCombine(BoosterCombineInformation pair, CancellationToken cancellationToken)
    {
        var combined = BoosterCombines.GetNew();
        combined.Get<BoosterCombineEffect>()!.PlayBoosterCombine(pair, cancellationToken).Forget(combined.Name);
        return combined;
    }

    /// <summary>Shows how two power-ups become one. When the task ends, nothing of it is left on the screen.</summary>
    public async Task SpawnBoosterCombineAsync(BoosterCombineInformation pair, CancellationToken cancellationToken)
    {
        var combined = BoosterCombines.GetNew();
        try { await combined.Get<BoosterCombineEffect>()!.PlayBoosterCombine(pair, cancellationToken); }
        finally { BoosterCombines.Release(combined); }
    }

    /// <summary>Takes an object back, if it belongs to the pool.</summary>
    public void ReleaseCombineEffect(SceneObject? combined)
    {
        if (BoosterCombines.Owns(combined)) BoosterCombines.Release(combined);
    }
}

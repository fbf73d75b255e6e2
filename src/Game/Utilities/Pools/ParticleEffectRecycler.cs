namespace Lumavale.Utilities;

/// <summary>Gives the object back to the recycler that it came from when its particles are gone, or destroys it.</summary>
public sealed class ParticleEffectRecycler : Component
{
    SceneObjectRecycler? recycler;

    public void SetRecycler(SceneObjectRecycler owner) => recycler = owner;

    protected override void OnCreate() => Get<ParticleSystem>()?.OnStopped.Add(() =>
    {
        if (recycler != null) recycler.Release(Object);
        else Object.Destroy();
    });
}

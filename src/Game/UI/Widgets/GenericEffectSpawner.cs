namespace Lumavale.UI;

/// <summary>Lets a shared effect follow its object for as long as that is on.</summary>
public sealed class GenericEffectSpawner : Component
{
    /// <summary>A longer step in one frame is a jump, which leaves no trail.</summary>
    const float MaxDistance = 1;

    CancellationTokenSource? tokenSource;

    /// <summary>The name of the effect in the <see cref="GenericEffectService"/>.</summary>
    public string SystemIdentifier { get; set; } = "";

    /// <summary>Off: nothing happens.</summary>
    public bool EmitUpdate { get; set; }

    protected override void OnEnable()
    {
        if (!EmitUpdate || Service.TryGet<GenericEffectService>()?.GetEffect(SystemIdentifier) is not { } effect) return;
        tokenSource = new CancellationTokenSource();
        effect.ParticleSystem?.EmitUpdate(Object, cancelToken: tokenSource.Token, maxDistance: MaxDistance).Forget(Name);
    }

    protected override void OnDisable()
    {
        tokenSource?.Cancel();
        tokenSource = null;
    }
}

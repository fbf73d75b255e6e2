namespace Lumavale.UI;

/// <summary>Plays a shared effect, which follows its object while the object is active.</summary>
public sealed class GenericEffectSpawner : Component
{
    /// <summary>The longest way that the object moves in one frame. More counts as a jump, which leaves no trail.</summary>
    const float MaxDistance = 1;

    CancellationTokenSource? tokenSource;

    /// <summary>The name of the effect in the <see cref="GenericEffectService"/>.</summary>
    public string SystemIdentifier { get; set; } = "";

    /// <summary>True to play the effect.</summary>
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

namespace Lumavale.Match3.View;

/// <summary>Lets the animation of two combined disco balls set off the burst of <see cref="DoubleDiscoDarkenatorPfx"/> at its own moment.</summary>
public sealed class DiscoDiscoCombineAnimatorHooks : Component
{
    DoubleDiscoDarkenatorPfx? overlay;

    /// <summary>Called by the animation.</summary>
    public void AnimatorHook_StartExplosionPFX()
    {
        if (!overlay.Exists()) overlay = Service.Get<Match3EffectsService>().GetDiscoDiscoDarkenatorPFX().Get<DoubleDiscoDarkenatorPfx>();
        overlay?.TriggerExplosion();
    }
}

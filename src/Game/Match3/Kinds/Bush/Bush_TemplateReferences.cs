using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>The parts of a bush, and the effects that come out of its middle.</summary>
public sealed class Bush_TemplateReferences : Component
{
    /// <summary>Seconds in which the blossoms fade while the carpet of petals grows below them.</summary>
    const float SettleTime = .25f;

    static readonly int scatterState = Animator.Hash("ANIM_FX_M3_Petals_Scatter");

    [NeedsAnimator(Parameters = ["ObstacleState"])]
    public required Animator Animator { get; set; }

    public required SceneObject PfxTargetPosition { get; set; }

    static Match3EffectsService? Effects => Service.TryGet<Match3EffectsService>();

    Vector2 Middle => Object.LocalPosition + PfxTargetPosition.LocalPosition;

    public void PlayLeavesPFX() => Effects?.SpawnPFX(Match3PFXType.BushLeaves, Middle);

    public void PlayFlowersPFX() => Effects?.SpawnPFX(Match3PFXType.BushFlowers, Middle);

    public void PlayDestroyPFX() => Effects?.SpawnPFX(Match3PFXType.BushDestroy, Middle);

    /// <summary>Ends when a blossom has come down on each of the places.</summary>
    public async Task PlayPetalsScatterPFX(bool[,] usedPositions, CancellationToken cancellationToken)
    {
        if (Effects?.GetPFXTemplate(Match3PFXType.BushSpawnPetal).Instantiate(Object.Parent) is not { } scatter) return;
        scatter.LocalPosition = Middle;
        scatter.Get<Bush_PetalScatterEffect>()!.Setup(usedPositions);
        await scatter.GetBelow<Animator>().WaitAnimationCompleteAsync(scatterState, cancellationToken);
        if (!scatter.Exists()) return;
        foreach (var blossom in scatter.GetAllBelow<Sprite>()) _ = blossom.FadeTo(0, SettleTime);
        Remove().Forget("Scattered petals");

        async Task Remove()
        {
            await Wait.Seconds(SettleTime);
            scatter.Destroy();
        }
    }
}

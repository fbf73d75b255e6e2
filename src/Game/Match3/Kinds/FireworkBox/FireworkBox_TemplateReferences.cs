namespace Lumavale.Match3.View;

/// <summary>The parts of a box of fireworks. The wick gets shorter with each firework that goes, and burns from the first one on.</summary>
public sealed class FireworkBox_TemplateReferences : Component
{
    const float WICK_MAX_X_SCALE = .78f;
    static readonly int wobbleTrigger = Animator.Hash("Wobble");
    static readonly int impactTrigger = Animator.Hash("Impact");
    static readonly int destroyTrigger = Animator.Hash("Destroy");
    static readonly int buildUpState = Animator.Hash("ANIM_O_Fireworks_Box_BuildUp");

    Tween wickTween;

    [NeedsAnimator(States = ["ANIM_O_Fireworks_Box_BuildUp"], Parameters = ["Wobble", "Impact", "Destroy"])]
    public required Animator Animator { get; set; }

    public required SceneObject ExplosionRootTransform { get; set; }

    public required List<Firework_TemplateReference> Fireworks { get; set; }

    public required SceneObject WickTransform { get; set; }

    /// <summary>A child of the wick, at its end. The fuse is moved there; as a child of the wick it would be squeezed with it.</summary>
    public required SceneObject WickEnd { get; set; }

    public required SceneObject WickFuse { get; set; }

    public float WickScaleDuration { get; set; } = .1f;

    public void OnTap() => Shake(wobbleTrigger);

    public Task OnCollected(TileColour colour, FireworkRow row, FireworkBox_Tile tile, CancellationToken cancellationToken) =>
        SetOff(impactTrigger, colour, row, tile, cancellationToken);

    /// <summary>Ends when the box is about to burst.</summary>
    public async Task OnDestroyed(TileColour colour, FireworkRow row, FireworkBox_Tile tile, CancellationToken cancellationToken)
    {
        await SetOff(destroyTrigger, colour, row, tile, cancellationToken);
        await Animator.WaitAnimationCompleteAsync(buildUpState, cancellationToken);
    }

    protected override void OnEnable()
    {
        WickFuse.SetActive(false);
        SetWick(WICK_MAX_X_SCALE);
    }

    protected override void OnDisable() => wickTween.Kill();

    async Task SetOff(int trigger, TileColour colour, FireworkRow row, FireworkBox_Tile tile, CancellationToken cancellationToken)
    {
        Shake(trigger);
        if (Fireworks.Find(firework => firework.Color == colour && firework.Row == row) is { } taken) await taken.Shrink(cancellationToken);
        if (!IsOn) return;
        WickFuse.SetActive(true);
        wickTween.Kill();
        float length = WICK_MAX_X_SCALE * tile.CollectablesRemaining / FireworkBox_TileFactory.CollectableCount;
        wickTween = Tweens.To(() => WickTransform.LocalScale.X, SetWick, length, WickScaleDuration).Eased(Ease.InOutSine);
        await wickTween.Wait(cancellationToken);
    }

    void Shake(int trigger)
    {
        Animator.SetTrigger(trigger);
        foreach (var firework in Fireworks) firework.Wobble();
    }

    void SetWick(float length)
    {
        WickTransform.LocalScale = new(length, 1);
        WickFuse.Position = WickEnd.Position;
    }
}

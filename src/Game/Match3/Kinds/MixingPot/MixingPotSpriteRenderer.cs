namespace Lumavale.Match3.View;

/// <summary>The parts of a pot. Its liquid follows the hits; a full pot sprays, and the pieces that it makes wait for that.</summary>
public sealed class MixingPotSpriteRenderer : Component
{
    static readonly int completeParameter = Animator.Hash("Complete");
    static readonly int filledParameter = Animator.Hash("Filled");
    static readonly int fullyFilledParameter = Animator.Hash("FullyFilled");
    static readonly int fillAmountParameter = Animator.Hash("FillAmount"); // the animator may do without this one

    float newFillAmount;
    bool showFull;
    TaskCompletionSource? fillCompletionSource;

    [NeedsAnimator(Parameters = ["Complete", "Filled", "FullyFilled"])]
    public required Animator Animator { get; set; }

    public required Sprite Back { get; set; }

    public required Sprite Front { get; set; }

    /// <summary>The liquid. It slides behind a mask, from <see cref="FillBarEmptyYPos"/> up to 0.</summary>
    public required Sprite FillBar { get; set; }

    public float FillBarEmptyYPos { get; set; } = -1.3f;

    /// <summary>How fast the liquid moves: the share of its remaining way, per second.</summary>
    public float BarChangeSpeed { get; set; } = 1;

    /// <summary>Bubbles that are on from the first hit.</summary>
    public required SceneObject FillParticles { get; set; }

    /// <summary>Drops in the pot's colour.</summary>
    public required ParticleSystem Drops { get; set; }

    /// <summary>Where the spray and the pieces come out.</summary>
    public required SceneObject FlyoutSpawnPos { get; set; }

    /// <summary>Seconds from the spray to the pieces.</summary>
    public float MixingPotSpawnDelay { get; set; } = .2f;

    /// <summary>Seconds in which a piece grows to its size.</summary>
    public float FlyoutScaleUpDuration { get; set; } = .5f;

    public void Show(MixingPotColour look)
    {
        Back.Picture = look.Back;
        FillBar.Picture = look.Liquid;
        Front.Picture = look.Front;
        Drops.Ramps = [look.Ramp];
    }

    public void SetComplete(bool completed)
    {
        if (completed && !Animator.GetBool(completeParameter)) EventManager.Fire(this, new PerfumeLocked());
        Animator.SetBool(completeParameter, completed);
    }

    public void SetFillAmount(float amount) => newFillAmount = Math.Clamp(amount, 0, 1);

    public Task WaitSpray() => fillCompletionSource?.Task ?? Task.CompletedTask;

    public void PlayFilledAnim(int mixCount)
    {
        EventManager.Fire(this, new PerfumeFilled(mixCount));
        Animator.SetTrigger(filledParameter);
    }

    /// <summary>Begins to spray, after any earlier spray has ended.</summary>
    public async Task PlayFullyFilledAnim()
    {
        while (!WaitSpray().IsCompleted) await WaitSpray();
        if (!IsOn) return;
        EventManager.Fire(this, new PerfumeSpray());
        showFull = true;
        fillCompletionSource = new();
        Animator.SetBool(fullyFilledParameter, true);
    }

    [CalledByAnimation]
    public void ANM_Sprayed() => Spray(fillCompletionSource).Forget($"The spray of {this}");

    protected override void OnEnable()
    {
        newFillAmount = 0;
        showFull = false;
        FillBar.Object.LocalPosition = FillBar.Object.LocalPosition with { Y = FillBarEmptyYPos };
    }

    protected override void OnDisable() => fillCompletionSource?.TrySetResult();

    protected override void OnUpdate()
    {
        float target = showFull ? 1 : newFillAmount;
        var place = FillBar.Object.LocalPosition;
        FillBar.Object.LocalPosition = place with { Y = float.Lerp(place.Y, FillBarEmptyYPos * (1 - target), Math.Min(1, Time.Delta * BarChangeSpeed)) };
        // This is set in each frame, because a tile's view resets the masking of all its parts when it is placed.
        FillBar.Masking = Masking.VisibleInside;
        Animator.SetFloat(fillAmountParameter, target);
        FillParticles.SetActive(target > .2f);
    }

    async Task Spray(TaskCompletionSource? waiting)
    {
        try
        {
            showFull = false;
            Animator.SetBool(fullyFilledParameter, false);
            Service.TryGet<Match3EffectsService>()?.SpawnPFX(Match3PFXType.PerfumeSpray, FlyoutSpawnPos.Position);
            await Wait.Seconds(MixingPotSpawnDelay);
        }
        finally
        {
            waiting?.TrySetResult();
        }
    }
}

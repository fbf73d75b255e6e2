using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>
/// The parts of a soda bottle. Its number is what the player sees: it falls as each piece arrives, while the rules have counted the piece long before.
/// </summary>
public sealed class SodaBottle_TemplateReferences : Component
{
    static readonly int tapTrigger = Animator.Hash("Tap");
    static readonly int impactTrigger = Animator.Hash("Impact");
    static readonly int buildUpTrigger = Animator.Hash("BuildUp");
    static readonly int destroyTrigger = Animator.Hash("Destroy");
    static readonly int buildUpState = Animator.Hash("ANIM_O_Soda_Bottle_BuildUp");
    static readonly int explodeState = Animator.Hash("ANIM_O_Soda_Bottle_Explode");

    SodaBottle_Tile? tile;
    SodaBottleColour look = null!;
    BoardUI boardUI = null!;
    BoardController boardController = null!;
    bool collectingFlyout;

    /// <summary>Number of pieces that have not set out yet.</summary>
    int healthCalculatedBeforeFlyoutAmount;

    /// <summary>Number of pieces that have not arrived yet.</summary>
    int shownHealthAmount;

    /// <summary>The object that is turned to the bottle's direction. It is drawn with the neck up, over the tile's own position and the one above.</summary>
    public required SceneObject BottleRoot { get; set; }

    [NeedsAnimator(States = ["ANIM_O_Soda_Bottle_BuildUp", "ANIM_O_Soda_Bottle_Explode"], Parameters = ["Tap", "Impact", "BuildUp", "Destroy"])]
    public required Animator Animator { get; set; }

    public required Sprite BottleImage { get; set; }

    public required TextLabel BottleHealthText { get; set; }

    /// <summary>Particles in the colour of the soda.</summary>
    public List<ParticleSystem> ColoredBottlePFX { get; set; } = [];

    /// <summary>Objects that stay upright, however the bottle lies.</summary>
    public List<SceneObject> RotationResetObjs { get; set; } = [];

    public void OnCreated(SodaBottle_Tile tile, SodaBottleColour look, BoardUI boardUI, BoardController boardController)
    {
        this.tile = tile;
        this.look = look;
        this.boardUI = boardUI;
        this.boardController = boardController;
        collectingFlyout = false;
        // Whichever way its neck points, the bottle lies over the tile's own position and the one above or to the right.
        (BottleRoot.LocalPosition, BottleRoot.LocalRotation) = tile.Direction switch
        {
            Direction.Down => (new(0, 1), 180),
            Direction.Left => (new(1, 0), 90),
            Direction.Right => (default, -90),
            _ => (Vector2.Zero, 0f),
        };
        foreach (var upright in RotationResetObjs) upright.LocalRotation = -BottleRoot.LocalRotation;
        foreach (var particles in ColoredBottlePFX) particles.Ramps = [look.PfxColor];
        BottleImage.Picture = look.Bottle;
        BottleHealthText.Color = look.TextColor;
        healthCalculatedBeforeFlyoutAmount = tile.Health;
        shownHealthAmount = tile.Health;
        ShowHealth();
    }

    public void OnTap() => Animator.SetTrigger(tapTrigger);

    /// <summary>Lets the bottle swell, once the first piece on its way has arrived.</summary>
    public async Task DestroyTile_BuildUp(CancellationToken cancellationToken)
    {
        await Wait.Until(() => !collectingFlyout, cancellationToken);
        EventManager.Fire(this, new SodaBottleBuildUpEvent());
        Animator.SetTrigger(buildUpTrigger);
        await Animator.WaitAnimationCompleteAsync(buildUpState, cancellationToken);
    }

    public async Task DestroyTile_Explode(CancellationToken cancellationToken)
    {
        EventManager.Fire(this, new SodaBottleExplodedEvent());
        Animator.SetTrigger(destroyTrigger);
        await Animator.WaitAnimationCompleteAsync(explodeState, cancellationToken);
        Object.SetActive(false);
    }

    /// <summary>Called by the animation, when the soda presses against the glass.</summary>
    public void ShowFull() => BottleImage.Picture = look.FullBottle;

    public void AEV_PlayLightHaptic() => Service.TryGet<HapticService>()?.LightImpact();

    public void AEV_PlayMediumHaptic() => Service.TryGet<HapticService>()?.MediumImpact();

    protected override void OnEnable() => EventManager.Listen<AnimatedColourTileDestroyedEvent>(HandleColourTileFlyout);

    protected override void OnDisable() => EventManager.RemoveListener<AnimatedColourTileDestroyedEvent>(HandleColourTileFlyout);

    void HandleColourTileFlyout(object sender, AnimatedColourTileDestroyedEvent cleared)
    {
        // Bottles of the same colour and priority drink the same pieces.
        if (tile == null || cleared.TileColour != tile.Colour || !SodaBottle_TileArchetype.IsHighestPriority(tile, boardController.BoardState)) return;
        healthCalculatedBeforeFlyoutAmount--;
        if (healthCalculatedBeforeFlyoutAmount >= 0) Collect(cleared, healthCalculatedBeforeFlyoutAmount).Forget($"A piece on its way into {tile}");
    }

    async Task Collect(AnimatedColourTileDestroyedEvent cleared, int lackingAfterwards)
    {
        if (boardUI.GetTileViewData(cleared.Tile) is StandardColour_TileViewData view) view.DestructionVisualHandled = true;
        collectingFlyout = true;
        try
        {
            if (Service.TryGet<Match3EffectsService>() is { } effects)
            {
                await effects.SpawnGoalIconFlyoutToGoSomewhereAsideFromGoals(new()
                {
                    Icon = boardUI.ViewLibrary.GetColourTileIcon(cleared.TileColour),
                    StartPosition = boardUI.BoardToWorldPosition(cleared.ColourTilePosition),
                    EndPosition = BottleRoot.Position,
                    CancellationToken = boardController.BoardCancelTokenSource.Token,
                });
            }
            if (lackingAfterwards > 0) EventManager.Fire(this, new SodaBottleTileCollectedEvent());
            shownHealthAmount = Math.Clamp(shownHealthAmount - 1, 0, 999);
            ShowHealth();
            Animator.SetTrigger(impactTrigger);
            AEV_PlayLightHaptic();
        }
        finally
        {
            collectingFlyout = false;
        }
    }

    void ShowHealth() => BottleHealthText.Text = shownHealthAmount.ToString();
}

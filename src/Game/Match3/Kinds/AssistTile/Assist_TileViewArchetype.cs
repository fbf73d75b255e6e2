namespace Lumavale.Match3.View;

/// <summary>
/// Cupid's bow. Each charge makes the arrow redder. The full bow is drawn, sends a heart to each target and bursts. Picture and animator are on the
/// template's first child.
/// </summary>
public class Assist_TileViewArchetype : Template_TileViewArchetype<Assist_Tile, SceneObject_TileViewData>
{
    /// <summary>Seconds between a heart's arrival and its hit.</summary>
    const float MarkTime = .5f;

    /// <summary>Seconds for which the bow stays after it has shot.</summary>
    const float StayTime = .75f;

    static readonly int chargingPropId = Animator.Hash("charging");
    static readonly int explodedPropId = Animator.Hash("exploded");
    static readonly int offStateId = Animator.Hash("Off");
    static readonly int filledTriggerId = Animator.Hash("filled");
    static readonly int shotTriggerId = Animator.Hash("shot");

    SceneObjectRecycler targetLineRecycler = null!;

    /// <summary>The bow without a charge. The next three show it with one, two and three charges.</summary>
    public required Picture Empty { get; set; }

    public required Picture HalfFull { get; set; }

    public required Picture Full { get; set; }

    public required Picture Activated { get; set; }

    public required SceneObject TargetLine { get; set; }

    /// <summary>Seconds for which the bow is drawn before it shoots.</summary>
    public float ChargeTime { get; set; } = .9f;

    protected override void OnTileViewInit(Assist_Tile tile, SceneObject_TileViewData tileView, BoardController boardController)
    {
        base.OnTileViewInit(tile, tileView, boardController);
        targetLineRecycler = new(TargetLine, BoardContainer);
    }

    protected override void ForgetBoard()
    {
        base.ForgetBoard();
        targetLineRecycler = null!;
    }

    protected override void OnTileCreated(Assist_Tile tile, SceneObject_TileViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        SetAssistSpriteLevel(tileView, tile.FillAmount);
    }

    protected override async Task RunTileAnimation(
        TileAnimationEvent request, Assist_Tile tile, SceneObject_TileViewData tileView, BoardController boardController, CancellationToken cancellationToken)
    {
        if (!tileView.SceneObject.Exists()) return;
        var animator = tileView.SceneObject.Child(0).Get<Animator>()!;
        switch (request.AnimType)
        {
            case Assist_TileArchetype.AssistTileIncremented:
                EventManager.Fire(this, new AssistTileIncrementEvent());
                Effects?.SpawnTileMatchOrDestroyedPFX(tile);
                // The new charge isn't counted yet.
                if (tile.FillAmount < Assist_TileArchetype.RequiredFillAmount) SetAssistSpriteLevel(tileView, tile.FillAmount + 1);
                animator.SetTrigger(filledTriggerId);
                break;

            case Assist_TileArchetype.AssistTileTrigger:
                EventManager.Fire(this, new AssistTileTriggerEvent());
                animator.SetBool(chargingPropId, true);
                await Wait.Seconds(ChargeTime);
                break;

            case Assist_TileArchetype.AssistTileTarget:
                EventManager.Fire(this, new AssistTileTargetEvent());
                SetAssistSpriteLevel(tileView, 0);
                animator.SetTrigger(shotTriggerId);
                if (Effects is { } effects)
                    await effects.ShowTargetLine(tile.Position, request.TargetPos, targetLineRecycler, MarkTime, cancellationToken, Color.White);
                break;

            case BoardAnimations.TileDestroyed: await Explode(animator, tileView, cancellationToken); break;
            default: await base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken); break;
        }
    }

    async Task Explode(Animator animator, SceneObject_TileViewData tileView, CancellationToken cancellationToken)
    {
        EventManager.Fire("AssistTileDestroyed", this);
        tileView.ViewState = ViewState.AnimatingPassive;
        try
        {
            if (await Wait.Seconds(StayTime, cancellationToken).OrCancelled()) return;
            animator.SetBool(explodedPropId, true);
            await animator.WaitAnimationCompleteAsync(offStateId, cancellationToken);
        }
        finally
        {
            tileView.ViewState = ViewState.AtRest;
        }
    }

    void SetAssistSpriteLevel(SceneObject_TileViewData tileView, int spriteLevel)
    {
        if (tileView.SceneObject?.Child(0).Get<Sprite>() is { } bow) bow.Picture = spriteLevel switch { 0 => Empty, 1 => HalfFull, 2 => Full, _ => Activated };
    }
}

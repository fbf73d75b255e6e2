using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>A dove that looks around while it waits. When it is collected it takes off and flies to the goal itself.</summary>
[NeedsAnimator(States = ["ANM_O_Pigeon_FlyLoop"], Parameters = ["Destroy", "LookAround", "Tapped", "Landed"])]
public class Dove_TileViewArchetype : Template_TileViewArchetype<Tile, Dove_TileViewData>
{
    static readonly int destroyTrigger = Animator.Hash("Destroy");
    static readonly int lookAroundTrigger = Animator.Hash("LookAround");
    static readonly int tappedTrigger = Animator.Hash("Tapped");
    static readonly int landedTrigger = Animator.Hash("Landed");
    static readonly int flyState = Animator.Hash("ANM_O_Pigeon_FlyLoop");

    /// <summary>The way of a dove that no goal wants: out of every screen.</summary>
    static readonly Vector2 intoTheSky = new(0, 20);

    public float LookAroundChance { get; set; } = .2f;

    /// <summary>Seconds between two checks of <see cref="LookAroundChance"/>.</summary>
    public float LookAroundCheckDelay { get; set; } = 1;

    protected override void OnTileCreated(Tile tile, Dove_TileViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        tileView.SceneObject?.LocalRotation = 0;
    }

    protected override void OnTileUpdate(Tile tile, Dove_TileViewData tileView, BoardController boardController)
    {
        base.OnTileUpdate(tile, tileView, boardController);
        tileView.LookAroundTimer += Time.Delta;
        if (tileView.LookAroundTimer < LookAroundCheckDelay) return;
        tileView.LookAroundTimer = 0;
        if (Chance.Value <= LookAroundChance) tileView.Animator?.SetTrigger(lookAroundTrigger);
    }

    protected override ValueTask<FlyoutParams?> SpawnGoalIconFlyout(Tile tile, Dove_TileViewData tileView, CancellationToken cancellationToken) =>
        tileView.FlyToGoal(tileView.Animator, flyState, cancellationToken);

    protected override Task RunTileAnimation(
        TileAnimationEvent request, Tile tile, Dove_TileViewData tileView, BoardController boardController, CancellationToken cancellationToken)
    {
        switch (request.AnimType)
        {
            case BoardAnimations.TileSelected:
                tileView.Animator?.SetTrigger(tappedTrigger);
                return Task.CompletedTask;
            case BoardAnimations.TileDestroyed: return TakeOff(tile, tileView, cancellationToken);
            case BoardAnimations.TileLanded:
                tileView.Animator?.SetTrigger(landedTrigger);
                break;
        }
        return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
    }

    // Ends when the dove is in the air: from then on others may fall into its place.
    async Task TakeOff(Tile tile, Dove_TileViewData tileView, CancellationToken cancellationToken)
    {
        if (tileView.Animator is not { } animator || tileView.Destroyed) return;
        var heldCells = new HeldCells(BoardState);
        heldCells.Add(BoardState.Positioning.GetCellAtPosition(tile.Position));
        try
        {
            if (tileView.FallingCompletionSource is { } fall) await fall.Task.WaitAsync(cancellationToken);
            tileView.Destroyed = true;
            tileView.ViewState = ViewState.AnimatingPassive;
            animator.SetTrigger(destroyTrigger);
            Service.TryGet<HapticService>()?.MediumImpact();
            EventManager.Fire(this, new TileDamagedEvent(tile, 0));
            await animator.WaitForStateAsync(flyState, cancellationToken);
        }
        finally
        {
            heldCells.Release();
            if (!tileView.FliesToGoal && !cancellationToken.IsCancellationRequested && tileView.SceneObject is { } dove)
            {
                var flight = tileView.Fly() with { EndPosition = dove.Position + intoTheSky, CancellationToken = cancellationToken };
                if (Effects is { } effects) effects.SpawnFlyoutIcon(flight).Forget($"The flight of {tile}");
                else flight.Ended!();
            }
        }
    }
}

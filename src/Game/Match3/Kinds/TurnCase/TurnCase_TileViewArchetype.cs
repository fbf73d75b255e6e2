namespace Lumavale.Match3.View;

/// <summary>A shell that opens and shuts. When it breaks, its animation says at which moment the pearl leaves for the goal.</summary>
[NeedsAnimator(States = ["Open", "DestroyedComplete"], Parameters = ["On", "Destroyed"])]
public class TurnCase_TileViewArchetype : Template_TileViewArchetype<TurnCase_Tile, Animator_TileViewData>
{
    static readonly int on = Animator.Hash("On"), destroyed = Animator.Hash("Destroyed");
    static readonly int openState = Animator.Hash("Open"), destroyedCompleteState = Animator.Hash("DestroyedComplete");

    public required Picture GoalFlyoutIcon { get; set; }

    protected override void OnTileCreated(TurnCase_Tile tile, Animator_TileViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        tileView.Animator?.SetBool(on, tile.Active);
        if (tile.Active) tileView.Animator?.Play(openState);
    }

    protected override async ValueTask<FlyoutParams?> SpawnGoalIconFlyout(
        TurnCase_Tile tile, Animator_TileViewData tileView, CancellationToken cancellationToken)
    {
        if (tileView.SceneObject?.GetBelow<AnimatorCallback>() is not { } pearl) return null;
        var leaves = new TaskCompletionSource();
        pearl.ClearCallback(); // the object comes from a pool
        pearl.Callback += () => leaves.TrySetResult();
        await leaves.Task.WaitAsync(cancellationToken);
        return new FlyoutParams { Icon = GoalFlyoutIcon, StartPosition = pearl.Object.Position };
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, TurnCase_Tile tile, Animator_TileViewData tileView, BoardController boardController, CancellationToken cancellationToken)
    {
        if (request.AnimType == TurnCase_TileArchetype.SwapAnimEvent) tileView.Animator?.SetBool(on, tile.Active);
        if (request.AnimType != BoardAnimations.TileDestroyed) return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        tileView.Animator?.SetBool(destroyed, true);
        tileView.ShowExit(tileView.Animator, destroyedCompleteState, cancellationToken);
        return tileView.Animator.WaitForStateAsync(destroyedCompleteState, cancellationToken).AsTask();
    }
}

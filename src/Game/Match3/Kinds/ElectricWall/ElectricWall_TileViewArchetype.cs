namespace Lumavale.Match3.View;

/// <summary>A wall whose tube is dark until it is charged.</summary>
[NeedsAnimator(States = ["Shines", "Falls"], Parameters = ["Active", "Destroyed"])]
public class ElectricWall_TileViewArchetype : Template_TileViewArchetype<ElectricWall_Tile, Animator_TileViewData>
{
    static readonly int activeParameter = Animator.Hash("Active");
    static readonly int destroyedParameter = Animator.Hash("Destroyed");
    static readonly int shinesState = Animator.Hash("Shines");
    static readonly int fallsState = Animator.Hash("Falls");

    protected override void OnTileCreated(ElectricWall_Tile tile, Animator_TileViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        OnTileTick(tile, tileView, boardController);
        if (tile.Active) tileView.Animator?.Play(shinesState);
    }

    protected override void OnTileTick(ElectricWall_Tile tile, Animator_TileViewData tileView, BoardController boardController) =>
        tileView.Animator?.SetBool(activeParameter, tile.Active);

    protected override Task RunTileAnimation(
        TileAnimationEvent request, ElectricWall_Tile tile, Animator_TileViewData tileView,
        BoardController boardController, CancellationToken cancellationToken) =>
        request.AnimType == BoardAnimations.TileDestroyed
            ? Fall(tileView, cancellationToken)
            : base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);

    protected override async ValueTask<FlyoutParams?> SpawnGoalIconFlyout(
        ElectricWall_Tile tile, Animator_TileViewData tileView, CancellationToken cancellationToken)
    {
        await tileView.Animator.WaitForStateAsync(fallsState, cancellationToken);
        return await base.SpawnGoalIconFlyout(tile, tileView, cancellationToken);
    }

    static Task Fall(Animator_TileViewData tileView, CancellationToken cancellationToken)
    {
        tileView.Animator?.SetBool(destroyedParameter, true);
        tileView.ShowExit(tileView.Animator, fallsState, cancellationToken);
        return tileView.Animator.WaitForStateAsync(fallsState, cancellationToken).AsTask();
    }
}

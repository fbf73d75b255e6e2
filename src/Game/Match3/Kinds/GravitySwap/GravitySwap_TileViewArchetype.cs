namespace Lumavale.Match3.View;

/// <summary>A switch that shines while tiles fall in its direction. When it turns gravity, a wave of arrows runs over the floor.</summary>
public class GravitySwap_TileViewArchetype : Template_TileViewArchetype<GravitySwap_Tile, Component_TileViewData<GravitySwap_TemplateReferences>>
{
    static readonly int on = Animator.Hash("On"), shinesState = Animator.Hash("Shines");

    protected override void OnTileCreated(
        GravitySwap_Tile tile, Component_TileViewData<GravitySwap_TemplateReferences> tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        if (!tileView.SceneObject.Exists()) return;
        tileView.Component.Point(tile.SwapGravityDirection);
        OnTileTick(tile, tileView, boardController);
        if (tileView.Component.Animator.GetBool(on)) tileView.Component.Animator.Play(shinesState);
    }

    protected override void OnTileTick(GravitySwap_Tile tile, Component_TileViewData<GravitySwap_TemplateReferences> tileView, BoardController boardController)
    {
        var gravity = boardController.BoardState.Positioning.GetCellAtPosition(tile.Position)?.Gravity ?? Direction.Down;
        tileView.Component.Animator.SetBool(on, gravity == tile.SwapGravityDirection);
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, GravitySwap_Tile tile, Component_TileViewData<GravitySwap_TemplateReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        if (request.AnimType != GravitySwap_TileArchetype.GravitySwapAnimEvent)
            return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        EventManager.Fire(this, new GravitySwapEvent());
        BoardUI.FlashGravity();
        BoardUI.SetFlashGravityOccasionally();
        return Task.CompletedTask;
    }
}

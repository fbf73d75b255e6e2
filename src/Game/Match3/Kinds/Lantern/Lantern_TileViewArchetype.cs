namespace Lumavale.Match3.View;

/// <summary>A lantern on its own, with the rules of a box: it shines when one hit is left, and counts without a flight when it bursts.</summary>
public class Lantern_TileViewArchetype : Template_TileViewArchetype<Tile, Component_TileViewData<Lantern_TemplateReferences>>
{
    protected override void OnTileCreated(Tile tile, Component_TileViewData<Lantern_TemplateReferences> tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        if (tileView.SceneObject.Exists()) tileView.Component.SetLit(tile.Health == 1, atOnce: true);
    }

    protected override void OnTileDamaged(Tile tile, Component_TileViewData<Lantern_TemplateReferences> tileView, BoardController boardController)
    {
        tileView.Component.SetLit(tile.Health <= 1);
        if (tile.Health > 0) Shake(tile);
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, Tile tile, Component_TileViewData<Lantern_TemplateReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        if (request.AnimType != BoardAnimations.TileDestroyed) return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        tileView.Component.Leave(tileView, cancellationToken);
        return Task.CompletedTask;
    }
}

namespace Lumavale.Match3.View;

/// <summary>A medallion comes apart in stages.</summary>
public class Medallion_TileViewArchetype : Template_TileViewArchetype<Tile, Component_TileViewData<Medallion_TemplateReferences>>
{
    protected override void OnTileCreated(Tile tile, Component_TileViewData<Medallion_TemplateReferences> tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        tileView.Component.OnCreated(tile.Health);
    }

    protected override void OnTileDamaged(Tile tile, Component_TileViewData<Medallion_TemplateReferences> tileView, BoardController boardController) =>
        tileView.Component.OnCollected(tile.Health);

    protected override Task RunTileAnimation(
        TileAnimationEvent request, Tile tile, Component_TileViewData<Medallion_TemplateReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        switch (request.AnimType)
        {
            case BoardAnimations.TileDestroyed:
                Effects?.SpawnPFX(Match3PFXType.MedallionDestroyed, tile.Position);
                EventManager.Fire(this, new MedallionShatteredEvent());
                return Task.CompletedTask;

            case BoardAnimations.TileSelected:
                tileView.Component.OnTap();
                return Task.CompletedTask;

            default: return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        }
    }
}

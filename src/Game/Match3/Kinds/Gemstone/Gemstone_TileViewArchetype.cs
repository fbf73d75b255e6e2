namespace Lumavale.Match3.View;

/// <summary>The first hit throws off the shell; at the second the gem leaps to its goal.</summary>
public class Gemstone_TileViewArchetype : Template_TileViewArchetype<Tile, Component_TileViewData<Gemstone_TemplateReferences>>
{
    protected override void OnTileCreated(Tile tile, Component_TileViewData<Gemstone_TemplateReferences> tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        tileView.Component.OnCreated(tile.Health);
    }

    protected override void OnTileDamaged(Tile tile, Component_TileViewData<Gemstone_TemplateReferences> tileView, BoardController boardController)
    {
        tileView.Component.OnCollected(tile.Health);
        Effects?.SpawnPFX(Match3PFXType.GemstoneDestroyed, tile.Position);
        if (tile.Health > 0) EventManager.Fire(this, new GemstoneCrackedEvent());
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, Tile tile, Component_TileViewData<Gemstone_TemplateReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        if (request.AnimType != BoardAnimations.TileDestroyed) return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        EventManager.Fire(this, new GemstoneFreedEvent());
        return Task.CompletedTask;
    }
}

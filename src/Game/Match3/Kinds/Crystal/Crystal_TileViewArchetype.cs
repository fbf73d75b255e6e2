namespace Lumavale.Match3.View;

/// <summary>A column of crystal that sinks into its rock, hit by hit; at last the rock splits.</summary>
public class Crystal_TileViewArchetype : Template_TileViewArchetype<Crystal_Tile, Component_TileViewData<Crystal_TemplateReferences>>
{
    /// <summary>Seconds in which one piece is ground away.</summary>
    public float GrindDuration { get; set; } = .3f;

    protected override void OnTileCreated(Crystal_Tile tile, Component_TileViewData<Crystal_TemplateReferences> tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        tileView.Component.OnCreated(tile.Direction, tile.CollectablesRemaining);
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, Crystal_Tile tile, Component_TileViewData<Crystal_TemplateReferences> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        switch (request.AnimType)
        {
            case BoardAnimations.TileShiftPosition: return tileView.Component.OnDamaged(tile.CollectablesRemaining, GrindDuration, cancellationToken);

            case BoardAnimations.TileDestroyed:
                Effects?.SpawnPFX(Match3PFXType.CrystalShatter, tile.Position);
                EventManager.Fire(this, new CrystalDestroyedEvent());
                return Task.CompletedTask;

            case BoardAnimations.TileSelected:
                Service.TryGet<HapticService>()?.LightImpact();
                break;
        }
        return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
    }
}

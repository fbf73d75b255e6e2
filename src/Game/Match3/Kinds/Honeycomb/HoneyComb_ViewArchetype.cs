namespace Lumavale.Match3.View;

/// <summary>A jar that fills as its honey is drawn in, and flies to the goal when it is full.</summary>
public class HoneyComb_ViewArchetype : Template_TileViewArchetype<HoneyComb_Tile, Component_TileViewData<HoneyComb_PF_VFXController>>
{
    protected override void OnTileCreated(HoneyComb_Tile tile, Component_TileViewData<HoneyComb_PF_VFXController> tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        tileView.Component.SetHoneyCombDirection(tile.CollectablesRemaining > 0 ? tile.Direction : null);
        tileView.Component.ShowFullness(Fullness(tile));
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, HoneyComb_Tile tile, Component_TileViewData<HoneyComb_PF_VFXController> tileView, BoardController boardController,
        CancellationToken cancellationToken)
    {
        switch (request.AnimType)
        {
            case BoardAnimations.TileCollected:
                EventManager.Fire(this, new HoneyHitEvent());
                EventManager.Fire(this, new TileCollectedEvent());
                // The honey's shift takes this time, too.
                return tileView.Component.LerpHoneyJarFullness(Fullness(tile), AnimationSettings.ConveyorBeltMoveTime, cancellationToken);

            case BoardAnimations.TileDestroyed:
                EventManager.Fire(this, new HoneyDestroyedEvent());
                Effects?.SpawnPFX(Match3PFXType.HoneyTap, tile.Position);
                tileView.SceneObject?.SetActive(false);
                return Task.CompletedTask;

            case BoardAnimations.TileSelected:
                Effects?.SpawnPFX(Match3PFXType.HoneyTap, tile.Position);
                EventManager.Fire(this, new HoneyJiggleEvent(tile.TileId, cancellationToken));
                break;
        }
        return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
    }

    static float Fullness(HoneyComb_Tile comb) => comb.CollectablesTotal == 0 ? 1 : 1 - comb.CollectablesRemaining / (float)comb.CollectablesTotal;
}

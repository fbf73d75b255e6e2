namespace Lumavale.Match3.View;

/// <summary>A donut hops off its shelf when it is collected. When a donut is collected or touched, the shelf rattles and the other donuts rock.</summary>
public class DonutShelf_ViewArchetype : Template_TileViewArchetype<DonutShelf_Tile, SceneObject_TileViewData>
{
    protected override void OnTileCreated(DonutShelf_Tile tile, SceneObject_TileViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        if (!tileView.SceneObject.Exists()) return;
        PartsOf(tileView).TilePosition = tile.Position;
        // The donut may have been collected before its view was made.
        tileView.SceneObject.SetActive(!tile.HasBeenCollected);
    }

    protected override void OnTileSelected(
        DonutShelf_Tile tile, SceneObject_TileViewData tileView, IAnimationSettings animationSettings, bool selected, bool wasSwap)
    {
        base.OnTileSelected(tile, tileView, animationSettings, selected, wasSwap);
        EventManager.Fire(this, new DonutJiggledEvent(tile.ConnectedTilePositions));
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, DonutShelf_Tile tile, SceneObject_TileViewData tileView,
        BoardController boardController, CancellationToken cancellationToken)
    {
        switch (request.AnimType)
        {
            case BoardAnimations.TileCollected: Collect(tile, PartsOf(tileView)); break;
            case BoardAnimations.TileSelected: tile.FindShelf(BoardState)?.ShakeDonutStand(); break;
            case BoardAnimations.TileDestroyed: break;
            default: return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
        }
        return Task.CompletedTask;
    }

    void Collect(DonutShelf_Tile tile, DonutShelf_TemplateReferences parts)
    {
        EventManager.Fire(this, new DonutCollectedEvent());
        tile.FindShelf(BoardState)?.ShakeDonutStand();
        EventManager.Fire(this, new DonutJiggledEvent(tile.ConnectedTilePositions));
        Effects?.SpawnPFX(Match3PFXType.DonutDestroyed, tile.Position);
        Effects?.CreatePopoff(parts.Donut, new(Chance.Range(-2f, 2f), 8)).Forget($"The end of {tile}");
        parts.Object.SetActive(false);
    }

    static DonutShelf_TemplateReferences PartsOf(SceneObject_TileViewData tileView) =>
        tileView.SceneObject?.Get<DonutShelf_TemplateReferences>()
        ?? throw new InvalidOperationException("Could not get donut refs off the _tile view game object");
}

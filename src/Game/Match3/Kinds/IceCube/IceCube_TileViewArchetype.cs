namespace Lumavale.Match3.View;

/// <summary>An ice cube cracks with the first hit and flies apart with the last.</summary>
public class IceCube_TileViewArchetype : Template_TileViewArchetype<IceCube_Tile, SceneObject_TileViewData>
{
    protected override void OnTileCreated(IceCube_Tile tile, SceneObject_TileViewData tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        if (!tileView.SceneObject.Exists()) return;
        var parts = FindParts(tileView) ?? throw new InvalidOperationException("Could not get template refs off the _tile view game object");
        parts.SetAdditiveSprite(tile.CollectablesRemaining >= IceCube_Tile.MaxCollectableCount);
        parts.Animator.BeginAtHealth(tile.CollectablesRemaining);
    }

    protected override async ValueTask<FlyoutParams?> SpawnGoalIconFlyout(
        IceCube_Tile tile, SceneObject_TileViewData tileView, CancellationToken cancellationToken)
    {
        await PartsOf(tileView).Animator.WaitAnimationCompleteAsync(HealthStages.Last, cancellationToken);
        return null;
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, IceCube_Tile tile, SceneObject_TileViewData tileView, BoardController boardController, CancellationToken cancellationToken)
    {
        if (request.AnimType == BoardAnimations.TileCollected) return ShowHit(tile, PartsOf(tileView), cancellationToken);
        if (request.AnimType == BoardAnimations.TileDestroyed) Service.TryGet<HapticService>()?.MediumImpact();
        return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
    }

    async Task ShowHit(IceCube_Tile tile, IceCube_TemplateReferences parts, CancellationToken cancellationToken)
    {
        int left = tile.CollectablesRemaining;
        EventManager.Fire(this, new TileDamagedEvent(tile, left));
        EventManager.Fire(this, new TileCollectedEvent());
        parts.Animator.SetHealth(left);
        parts.SetAdditiveSprite(left >= IceCube_Tile.MaxCollectableCount);
        if (left > 0)
        {
            Effects?.SpawnPFX(Match3PFXType.Health2IceCubeHit, tile.Position); // named by the health before the hit
            return;
        }
        await parts.Animator.WaitAnimationCompleteAsync(HealthStages.Last, cancellationToken);
        if (cancellationToken.IsCancellationRequested) return;
        Effects?.SpawnPFX(Match3PFXType.Health1IceCubeHit, tile.Position);
    }

    static IceCube_TemplateReferences? FindParts(SceneObject_TileViewData tileView) => tileView.SceneObject?.Get<IceCube_TemplateReferences>();

    static IceCube_TemplateReferences PartsOf(SceneObject_TileViewData tileView) =>
        FindParts(tileView) ?? throw new InvalidOperationException("Could not get ice cube refs off the _tileView game object");
}

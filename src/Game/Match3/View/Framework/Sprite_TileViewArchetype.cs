namespace Lumavale.Match3.View;

/// <summary>
/// A tile drawn by one sprite, which the kind chooses by the tile's state. The objects are pooled. What a goal collects vanishes at once, and its icon flies.
/// </summary>
public abstract class Sprite_TileViewArchetype<TileType, TileViewType> : TweenTransform_TileViewArchetype<TileType, TileViewType>
    where TileType : Tile where TileViewType : SpriteRenderer_TileViewData, new()
{
    SceneObjectRecycler? spriteSceneObjectRecycler;

    public SortingLayer SortingLayer { get; set; }

    public int OrderInLayer { get; set; } = 1;

    /// <summary>A destroyed tile vanishes; else it shrinks.</summary>
    public bool DestroyImmediately { get; set; }

    /// <summary>None: nothing is drawn.</summary>
    protected abstract Picture? GetSprite(TileType tile, TileViewType tileView, BoardController boardController);

    protected abstract Color GetColour(TileType tile, TileViewType tileView, BoardController boardController);

    /// <summary>The object of which the views get copies.</summary>
    protected virtual SceneObject CreateTemplate()
    {
        var template = SceneObject.NewTemplate("Sprite Tile View");
        template.Add<Sprite>();
        return template;
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, TileType tile, TileViewType tileView, BoardController boardController, CancellationToken cancellationToken)
    {
        var kind = tile.TileArchetype;
        var isGone = request.AnimType is BoardAnimations.TileMatched or BoardAnimations.TileDestroyed;
        if (request.AnimType == BoardAnimations.TileCollected && GetGoalTarget(boardController, tile, tileView) is { } wanting)
        {
            SpawnGoalIconFlyoutAfterTileTurnedOff(wanting, tile, tileView, cancellationToken).Forget($"The icon of {tile}");
            return Task.CompletedTask;
        }
        if (isGone && (kind.CollectGoalWhenRemoved || kind.CollectGoalWhenDamaged) && GetGoalTarget(boardController, tile, tileView) is { } target)
        {
            SpawnGoalIconFlyout(target, tile, tileView, cancellationToken);
            DestroySpriteSceneObject(tileView);
            return Task.CompletedTask;
        }
        if (DestroyImmediately && request.AnimType == BoardAnimations.TileDestroyed)
        {
            DestroySpriteSceneObject(tileView);
            return Task.CompletedTask;
        }
        return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
    }

    protected override void OnTileViewInit(TileType tile, TileViewType tileView, BoardController boardController)
    {
        spriteSceneObjectRecycler?.ReleaseAll();
        spriteSceneObjectRecycler = new(CreateTemplate(), BoardContainer);
    }

    protected override void OnTileCreated(TileType tile, TileViewType tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        if (!BoardContainer.Exists() || GetSprite(tile, tileView, boardController) is not { } sprite) return;
        var shown = spriteSceneObjectRecycler!.GetNew();
        tileView.SceneObject = shown;
        tileView.SpriteRenderer = shown.Get<Sprite>() ?? shown.Get<TileViewShadowHighlightDisplay>()?.NormalRenderer;
        if (tileView.SpriteRenderer is { } renderer)
        {
            (renderer.Picture, renderer.Tint) = (sprite, GetColour(tile, tileView, boardController));
            (renderer.SortingLayer, renderer.Order) = (SortingLayer, OrderInLayer);
        }
        tileView.Show();
    }

    protected override void OnTileUpdate(TileType tile, TileViewType tileView, BoardController boardController)
    {
        base.OnTileUpdate(tile, tileView, boardController);
        tileView.Show();
    }

    protected override void OnTileTick(TileType tile, TileViewType tileView, BoardController boardController) => Refresh(tile, tileView, boardController);

    protected override void OnTileDamaged(TileType tile, TileViewType tileView, BoardController boardController)
    {
        if (tile.Health < 1) return;
        Refresh(tile, tileView, boardController);
        if (tile.TileArchetype.CollectGoalWhenDamaged && GetGoalTarget(boardController, tile, tileView) is { } target)
            SpawnGoalIconFlyout(target, tile, tileView, boardController.BoardCancelTokenSource.Token);
    }

    protected override void OnTileDestroyed(TileType tile, TileViewType tileView, BoardController boardController)
    {
        DestroySpriteSceneObject(tileView);
        base.OnTileDestroyed(tile, tileView, boardController);
    }

    /// <summary>The view goes on without a picture.</summary>
    protected void DestroySpriteSceneObject(TileViewType tileView)
    {
        spriteSceneObjectRecycler?.Release(tileView.SceneObject);
        tileView.SceneObject = null;
    }

    /// <summary>The first target that still takes the tile; none for a tile without a picture.</summary>
    protected static GoalTarget? GetGoalTarget(BoardController boardController, TileType tile, TileViewType tileView) =>
        tileView.SpriteRenderer == null ? null : boardController.FindTarget(tile);

    protected void SpawnGoalIconFlyout(GoalTarget target, TileType tile, TileViewType tileView, CancellationToken cancellationToken)
    {
        if (!ShowFlyout)
        {
            Effects?.IncrementGoalWithoutFlyout(target);
            return;
        }
        var icon = tile.TileArchetype.HasTag(TileTag.StandardColour) ? tileView.SpriteRenderer?.Picture : BoardUI.ViewLibrary.GetArchetypeIcon(tile.TileArchetype);
        if (icon == null) return;
        Effects?.SpawnGoalIconFlyout(
            new() { Icon = icon, StartPosition = BoardContainer.ToWorld(tileView.Position), CancellationToken = cancellationToken, CreateObject = true }, target).Forget($"The icon of {tile}");
    }

    /// <summary>Waits until something has hidden the collected piece.</summary>
    async Task SpawnGoalIconFlyoutAfterTileTurnedOff(GoalTarget target, TileType tile, TileViewType tileView, CancellationToken cancellationToken)
    {
        while (!cancellationToken.IsCancellationRequested && tileView.SceneObject.Exists() && tileView.SceneObject.IsActive)
            await Wait.NextFrame();
        SpawnGoalIconFlyout(target, tile, tileView, cancellationToken);
    }

    void Refresh(TileType tile, TileViewType tileView, BoardController boardController)
    {
        if (tileView.SpriteRenderer is not { } renderer || tileView.SceneObject == null) return;
        renderer.Picture = GetSprite(tile, tileView, boardController);
        renderer.Tint = GetColour(tile, tileView, boardController);
    }

    protected override void ForgetBoard() => spriteSceneObjectRecycler = null;
}

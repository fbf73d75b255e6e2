/*
 * Draws tiles with pooled sprite objects, so that a board does not make and destroy an object for
 * each piece. OnTileViewInit sets up the pool for a board and must run before OnTileCreated, which
 * takes an object from it and fills in the renderer. Ticks and damage then refresh picture and
 * tint. An object goes back to the pool through DestroySpriteSceneObject, either early, when a
 * goal collects the tile or it vanishes at once, or at the latest in OnTileDestroyed.
 */
namespace Lumavale.Match3.View;

/// <summary>
/// A tile drawn by one sprite, which the kind chooses by the tile's state. The objects are pooled. What a goal collects vanishes at once, and its icon flies.
/// </summary>
public abstract class Sprite_TileViewArchetype<TileType, TileViewType> : TweenTransform_TileViewArchetype<TileType, TileViewType>
    where TileType : Tile where TileViewType : SpriteRenderer_TileViewData, new()
{
    /// <summary>
    /// The pool of the present board, shared by the views of this kind. Null before the first
    /// OnTileViewInit and after ForgetBoard.
    /// </summary>
    SceneObjectRecycler? spriteSceneObjectRecycler;

    public SortingLayer SortingLayer { get; set; }

    public int OrderInLayer { get; set; } = 1;

    /// <summary>True when a destroyed tile vanishes at once. Otherwise it shrinks.</summary>
    public bool DestroyImmediately { get; set; }

    /// <summary>The tile's picture; null to draw nothing.</summary>
    protected abstract Picture? GetSprite(TileType tile, TileViewType tileView, BoardController boardController);

    protected abstract Color GetColour(TileType tile, TileViewType tileView, BoardController boardController);

    /// <summary>Makes the object of which each view gets a copy.</summary>
    protected virtual SceneObject CreateTemplate()
    {
        var template = SceneObject.NewTemplate("Sprite Tile View");
        template.Add<Sprite>();
        return template;
    }

    protected override ValueTask<FlyoutParams?> SpawnGoalIconFlyout(TileType tile, TileViewType tileView, CancellationToken cancellationToken)
    {
        // A tile that is still in play keeps its picture while an icon flies for it.
        if (tile.State is TileState.Matched or TileState.Destroyed)
        {
            tileView.Destroyed = true;
            DestroySpriteSceneObject(tileView);
        }
        return base.SpawnGoalIconFlyout(tile, tileView, cancellationToken);
    }

    protected override Task RunTileAnimation(
        TileAnimationEvent request, TileType tile, TileViewType tileView, BoardController boardController, CancellationToken cancellationToken)
    {
        // Returns before the base can animate the tile, because its object is already back in the
        // pool.
        if (DestroyImmediately && request.AnimType == BoardAnimations.TileDestroyed)
        {
            DestroySpriteSceneObject(tileView);
            return Task.CompletedTask;
        }
        return base.RunTileAnimation(request, tile, tileView, boardController, cancellationToken);
    }

    protected override void OnTileViewInit(TileType tile, TileViewType tileView, BoardController boardController)
    {
        // Takes back what the last board still has in use, before the reference to its pool is
        // lost.
        spriteSceneObjectRecycler?.ReleaseAll();
        spriteSceneObjectRecycler = new(CreateTemplate(), BoardContainer);
    }

    protected override void OnTileCreated(TileType tile, TileViewType tileView, BoardController boardController)
    {
        base.OnTileCreated(tile, tileView, boardController);
        // A tile without a picture at its creation gets no object, and Refresh does not make one
        // later.
        if (!BoardContainer.Exists() || GetSprite(tile, tileView, boardController) is not { } sprite) return;
        var shown = spriteSceneObjectRecycler!.GetNew();
        tileView.SceneObject = shown;
        // An overridden CreateTemplate may have no sprite on its root; then the normal renderer of
        // its shadow and highlight display is used.
        tileView.SpriteRenderer = shown.Get<Sprite>() ?? shown.Get<TileViewShadowHighlightDisplay>()?.NormalRenderer;
        if (tileView.SpriteRenderer is { } renderer)
        {
            // A pooled object may still carry the values of the tile that had it before, so
            // picture, tint, layer and order are set anew.
            renderer.Picture = sprite;
            renderer.Tint = GetColour(tile, tileView, boardController);
            renderer.SortingLayer = SortingLayer;
            renderer.Order = OrderInLayer;
        }
        tileView.Show();
    }

    protected override void OnTileTick(TileType tile, TileViewType tileView, BoardController boardController) => Refresh(tile, tileView, boardController);

    protected override void OnTileDamaged(TileType tile, TileViewType tileView, BoardController boardController)
    {
        // At zero health the last picture stays, since GetSprite is not asked for a look of a tile
        // that has none left.
        if (tile.Health > 0) Refresh(tile, tileView, boardController);
    }

    protected override void OnTileDestroyed(TileType tile, TileViewType tileView, BoardController boardController)
    {
        DestroySpriteSceneObject(tileView);
        base.OnTileDestroyed(tile, tileView, boardController);
    }

    /// <summary>Takes the picture away. The view goes on without it.</summary>
    protected void DestroySpriteSceneObject(TileViewType tileView)
    {
        spriteSceneObjectRecycler?.Release(tileView.SceneObject);
        // Without this, a second call for the same view could release an object that the pool has
        // since given to another tile.
        tileView.SceneObject = null;
    }

    void Refresh(TileType tile, TileViewType tileView, BoardController boardController)
    {
        // The view keeps its SpriteRenderer after the object went back to the pool, so the check
        // of SceneObject is what stops it from painting over another tile's sprite.
        if (tileView.SpriteRenderer is not { } renderer || tileView.SceneObject == null) return;
        renderer.Picture = GetSprite(tile, tileView, boardController);
        renderer.Tint = GetColour(tile, tileView, boardController);
    }

    protected override void ForgetBoard() => spriteSceneObjectRecycler = null;
}

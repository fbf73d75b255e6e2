using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>A tile drawn by an object of the scene, which the kind brings and takes away. The object follows the view.</summary>
public abstract class SceneObject_TileViewArchetype<TileType, TileViewType> : TweenTransform_TileViewArchetype<TileType, TileViewType>
    where TileType : Tile where TileViewType : SceneObject_TileViewData, new()
{
    protected abstract SceneObject GetSceneObject(TileType tile, TileViewType tileView, BoardController boardController);

    protected abstract void DestroySceneObject(TileType tile, TileViewType tileView, BoardController boardController);

    protected override void OnTileCreated(TileType tile, TileViewType tileView, BoardController boardController)
    {
        if (!BoardContainer.Exists()) return;
        base.OnTileCreated(tile, tileView, boardController);
        var shown = GetSceneObject(tile, tileView, boardController);
        tileView.SceneObject = shown;
        tileView.Show();
        tileView.Setup();
    }

    protected override void OnTileUpdate(TileType tile, TileViewType tileView, BoardController boardController)
    {
        base.OnTileUpdate(tile, tileView, boardController);
        tileView.Show();
    }

    protected override void OnTileDestroyed(TileType tile, TileViewType tileView, BoardController boardController)
    {
        DestroySceneObject(tile, tileView, boardController);
        base.OnTileDestroyed(tile, tileView, boardController);
    }

    /// <summary>Flies an icon to the goal that takes the tile. False when none does.</summary>
    /// <param name="incrementGoal">Counts the icon as being on its way.</param>
    protected bool SpawnGoalIconFlyout(BoardController boardController, TileType tile, FlyoutParams flyout, bool incrementGoal = true)
    {
        if (!ShowFlyout)
        {
            Effects?.IncrementGoalUIWithoutFlyout(tile);
            return true;
        }
        if (boardController.FindTarget(tile) == null) return false;
        SpawnGoalIconFlyoutAsync(tile, boardController, flyout, incrementGoal).Forget($"The icon of {tile}");
        return true;
    }

    /// <summary>The same for a plain flight from a place in the world.</summary>
    protected bool SpawnGoalIconFlyout(TileType tile, Picture? icon, Vector2 start) => SpawnGoalIconFlyout(
        BoardController, tile, new() { Icon = icon, StartPosition = start, CancellationToken = BoardController.BoardCancelTokenSource.Token, CreateObject = true });

    /// <summary>For pieces that go to their goal as they are: if the request collects the tile and a goal takes it, the icon flies in its place.</summary>
    protected bool TryFlyToGoal(TileAnimationEvent request, TileViewType tileView, Picture? icon)
    {
        var isGone = request.AnimType is BoardAnimations.TileMatched or BoardAnimations.TileDestroyed;
        var isCollected = request.AnimType == BoardAnimations.TileCollected
            || isGone && request.Tile.TileArchetype is { CollectGoalWhenRemoved: true } or { CollectGoalWhenDamaged: true };
        if (!isCollected || !SpawnGoalIconFlyout((TileType)request.Tile, icon, BoardContainer.ToWorld(tileView.Position))) return false;
        if (isGone) tileView.SceneObject?.SetActive(false);
        return true;
    }

    /// <summary>Flies an icon to the goal and waits until it has arrived; for views that decide themselves whether anything flies.</summary>
    protected static async Task<bool> SpawnGoalIconFlyoutAsync(TileType tile, BoardController boardController, FlyoutParams flyout, bool incrementGoal = true)
    {
        if (boardController.FindTarget(tile) is not { } target) return false;
        ArgumentNullException.ThrowIfNull(flyout.Icon, "icon");
        if (Effects is { } effects) await effects.SpawnGoalIconFlyout(flyout, target, incrementGoal);
        return true;
    }
}

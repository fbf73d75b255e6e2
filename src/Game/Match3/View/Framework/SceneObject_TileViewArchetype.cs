namespace Lumavale.Match3.View;

/// <summary>A tile drawn by an object of the scene, which the derived class makes and removes. The object follows the view.</summary>
public abstract class SceneObject_TileViewArchetype<TileType, TileViewType> : TweenTransform_TileViewArchetype<TileType, TileViewType>
    where TileType : Tile where TileViewType : SceneObject_TileViewData, new()
{
    /// <summary>The picture that flies to the goal; null for the kind's icon.</summary>
    public Picture? GoalIconFlyoutSprite { get; set; }

    /// <summary>The object where the flight starts, as a path below the template; empty for the middle of the tile.</summary>
    public string FlyoutPositionChildName { get; set; } = "";

    public float FlyoutInitialScale { get; set; } = 1;

    protected abstract SceneObject GetSceneObject(TileType tile, TileViewType tileView, BoardController boardController);

    protected abstract void DestroySceneObject(TileType tile, TileViewType tileView, BoardController boardController);

    protected override async ValueTask<FlyoutParams?> SpawnGoalIconFlyout(TileType tile, TileViewType tileView, CancellationToken cancellationToken)
    {
        // A coloured piece (here a wildcard or a turn bomb) flies to the goal itself, so it is hidden here. All other tiles show their end.
        if (tile is StandardColour_Tile)
        {
            tileView.Destroyed = true;
            tileView.SceneObject?.SetActive(false);
        }
        if (await base.SpawnGoalIconFlyout(tile, tileView, cancellationToken) is not { } flyout) return null;
        var start = FlyoutPositionChildName == "" ? null : tileView.SceneObject?.Find(FlyoutPositionChildName);
        if (start == null && FlyoutPositionChildName != "") EngineLog.Error($"Failed to find child for flyout: {FlyoutPositionChildName}");
        return flyout with
        {
            Icon = GoalIconFlyoutSprite ?? flyout.Icon,
            StartPosition = start?.Position ?? flyout.StartPosition,
            StartScale = new(FlyoutInitialScale),
        };
    }

    protected override void OnTileCreated(TileType tile, TileViewType tileView, BoardController boardController)
    {
        if (!BoardContainer.Exists()) return;
        base.OnTileCreated(tile, tileView, boardController);
        var shown = GetSceneObject(tile, tileView, boardController);
        tileView.SceneObject = shown;
        tileView.Show();
        tileView.Setup();
    }

    protected override void OnTileDestroyed(TileType tile, TileViewType tileView, BoardController boardController)
    {
        DestroySceneObject(tile, tileView, boardController);
        base.OnTileDestroyed(tile, tileView, boardController);
    }
}

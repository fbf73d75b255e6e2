using System.Numerics;

namespace Lumavale.Match3.View;

/// <summary>The look of an obstacle that sends an icon to its goal when it goes.</summary>
public abstract class GoalIcon_TileViewArchetype<TileViewType> : Template_TileViewArchetype<Tile, TileViewType> where TileViewType : SceneObject_TileViewData, new()
{
    /// <summary>What flies to the goal; none: the kind's icon.</summary>
    public Picture? GoalIconFlyoutSprite { get; set; }

    /// <summary>Where it starts, as a path below the template; empty: in the middle of the tile.</summary>
    public string FlyoutPositionChildName { get; set; } = "";

    public float FlyoutInitialScale { get; set; } = 1;

    protected void FlyToGoal(Tile tile, TileViewType tileView, BoardController boardController, CancellationToken cancellationToken) =>
        SpawnGoalIconFlyout(boardController, tile, new()
        {
            Icon = GoalIconFlyoutSprite ?? BoardUI.ViewLibrary.GetArchetypeIcon(tile.TileArchetype),
            StartPosition = FindFlyoutPosition(tileView),
            StartScale = new(FlyoutInitialScale),
            CancellationToken = cancellationToken,
            CreateObject = true,
        });

    Vector2 FindFlyoutPosition(TileViewType tileView)
    {
        if (FlyoutPositionChildName == "") return BoardContainer.ToWorld(tileView.Position);
        if (tileView.SceneObject?.Find(FlyoutPositionChildName) is { } place) return place.Position;
        EngineLog.Error($"Failed to find child for flyout: {FlyoutPositionChildName}");
        return BoardContainer.ToWorld(tileView.Position);
    }
}

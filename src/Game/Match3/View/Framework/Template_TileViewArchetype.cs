namespace Lumavale.Match3.View;

/// <summary>A component of a tile's template that is told when the player selects the tile.</summary>
public interface iTappableTemplate
{
    void OnSelected(bool selected);
}

/// <summary>A tile drawn by a copy of an authored template. Each piece gets it as it was authored.</summary>
public class Template_TileViewArchetype<TileType, TileViewType> : SceneObject_TileViewArchetype<TileType, TileViewType>
    where TileType : Tile where TileViewType : SceneObject_TileViewData, new()
{
    public SceneObject? Template { get; set; }

    /// <summary>True to tell the template's <see cref="iTappableTemplate"/> of the selection.</summary>
    public bool RunsOnSelectedEffect { get; set; }

    /// <summary>True when the tile shakes after it was touched and let go.</summary>
    public bool RunsOnSelectedAnimation { get; set; } = true;

    protected override SceneObject GetSceneObject(TileType tile, TileViewType tileView, BoardController boardController) =>
        (Template ?? throw new InvalidOperationException($"No template set on {Name}")).Instantiate(BoardContainer);

    protected override void DestroySceneObject(TileType tile, TileViewType tileView, BoardController boardController)
    {
        tileView.SceneObject?.Destroy();
        tileView.SceneObject = null;
    }

    protected override void OnTileSelected(TileType tile, TileViewType tileView, IAnimationSettings animationSettings, bool selected, bool wasSwap)
    {
        if (RunsOnSelectedEffect) tileView.SceneObject?.Get<iTappableTemplate>()?.OnSelected(selected);
        if (RunsOnSelectedAnimation && !selected && !wasSwap) Shake(tile);
    }
}

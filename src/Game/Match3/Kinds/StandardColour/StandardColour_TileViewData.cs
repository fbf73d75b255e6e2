namespace Lumavale.Match3.View;

public class StandardColour_TileViewData : SpriteRenderer_TileViewData
{
    /// <summary>True when another view shows the end of this piece, such as its flight into an obstacle. The piece then vanishes at once.</summary>
    public bool DestructionVisualHandled { get; set; }

    public TileViewSortingGroupControl? SortingGroupController { get; set; }

    public TileViewShadowHighlightDisplay? ShadowHighlightDisplay { get; set; }
}

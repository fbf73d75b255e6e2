namespace Lumavale.Match3.View;

/// <summary>Decides which pieces lie on top while they slide into a new power-up. At other times all pieces are equal and need no group.</summary>
public sealed class TileViewSortingGroupControl : Component
{
    int originalSortingOrder, sortOrderGainedByMerging;

    public required SortingGroup SortingGroup { get; set; }

    public required TileViewShadowHighlightDisplay HighlightDisplay { get; set; }

    /// <summary>For a new piece; the group stays off.</summary>
    public void Begin(SortingLayer layer, int order)
    {
        (SortingGroup.SortingLayer, originalSortingOrder, sortOrderGainedByMerging) = (layer, order, 0);
        SortingGroup.Enabled = false;
        RecalculateSortingGroupOrder();
    }

    /// <summary>The piece slides; more is nearer to the viewer.</summary>
    public void SetSortOrderGainedByMerging(int gain)
    {
        sortOrderGainedByMerging = gain;
        SortingGroup.Enabled = true;
        RecalculateSortingGroupOrder();
    }

    public void RecalculateSortingGroupOrder() =>
        SortingGroup.Order = originalSortingOrder + (HighlightDisplay.TileIsHighlighted ? 1 : 0) + sortOrderGainedByMerging;

    protected override void OnEnable()
    {
        sortOrderGainedByMerging = 0;
        SortingGroup.Enabled = false;
    }
}

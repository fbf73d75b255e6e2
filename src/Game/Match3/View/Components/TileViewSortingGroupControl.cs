namespace Lumavale.Match3.View;

/// <summary>Decides which pieces lie on top while they slide into a new power-up or are lifted. At other times all pieces are equal and need no group.</summary>
public sealed class TileViewSortingGroupControl : Component
{
    /// <summary>Above the dusk of a disco ball, and below the ball.</summary>
    public const int LiftedOrder = 61;

    int originalSortingOrder, sortOrderGainedByMerging;
    bool isLifted;

    public required SortingGroup SortingGroup { get; set; }

    public required TileViewShadowHighlightDisplay HighlightDisplay { get; set; }

    /// <summary>For a new piece; the group stays off.</summary>
    public void Begin(SortingLayer layer, int order)
    {
        (SortingGroup.SortingLayer, originalSortingOrder, sortOrderGainedByMerging) = (layer, order, 0);
        SortingGroup.Enabled = isLifted = false;
        RecalculateSortingGroupOrder();
    }

    public void SetLifted(bool lifted)
    {
        if (isLifted == lifted) return;
        SortingGroup.Enabled = isLifted = lifted;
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
        SortingGroup.Order = isLifted ? LiftedOrder : originalSortingOrder + (HighlightDisplay.TileIsHighlighted ? 1 : 0) + sortOrderGainedByMerging;

    protected override void OnEnable()
    {
        sortOrderGainedByMerging = 0;
        SortingGroup.Enabled = false;
    }
}

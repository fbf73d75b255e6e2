namespace Lumavale.Match3.View;

/// <summary>Decides which pieces lie on top. At most times all pieces are equal and need no group.</summary>
public sealed class TileViewSortingGroupControl : Component
{
    /// <summary>The drawing order above the dusk that a disco ball brings, and below the ball itself.</summary>
    public const int LiftedOrder = 61;

    int originalSortingOrder, sortOrderGainedByMerging;
    bool isLifted, isInFront;

    public required SortingGroup SortingGroup { get; set; }

    public required TileViewShadowHighlightDisplay HighlightDisplay { get; set; }

    /// <summary>Resets everything for a new piece.</summary>
    public void Begin(SortingLayer layer, int order)
    {
        SortingGroup.SortingLayer = layer;
        originalSortingOrder = order;
        sortOrderGainedByMerging = 0;
        isLifted = false;
        isInFront = false;
        RecalculateSortingGroupOrder();
    }

    public void SetLifted(bool lifted)
    {
        if (isLifted == lifted) return;
        isLifted = lifted;
        RecalculateSortingGroupOrder();
    }

    /// <summary>Draws a piece that is touched or hinted at over its neighbours, until its swap is over.</summary>
    public void UpdateInFront(bool isSwapping)
    {
        bool belongsInFront = HighlightDisplay.TileIsHighlighted || (isInFront && isSwapping);
        if (isInFront == belongsInFront) return;
        isInFront = belongsInFront;
        RecalculateSortingGroupOrder();
    }

    /// <summary>Sets the order of pieces that slide into a new power-up. The highest one lies on top.</summary>
    public void SetSortOrderGainedByMerging(int gain)
    {
        sortOrderGainedByMerging = gain;
        RecalculateSortingGroupOrder();
    }

    void RecalculateSortingGroupOrder()
    {
        SortingGroup.Enabled = isLifted || isInFront || sortOrderGainedByMerging > 0;
        int gainInFront = isInFront ? 1 : 0;
        SortingGroup.Order = isLifted ? LiftedOrder : originalSortingOrder + gainInFront + sortOrderGainedByMerging;
    }
}

using System.Numerics;

namespace Lumavale.UI;

// What happens to a list that is there: jumps, and rows that come or go.
public sealed partial class PooledScroller
{
    static readonly Vector2 SCROLL_VELOCITY = new(0, 50);

    /// <summary>Jumps to where the view begins with this row, or to the end of the list.</summary>
    public void ScrollTo(int _index)
    {
        if (!IsInitialised || count == 0) return;
        int row = Math.Clamp(_index, 0, count);
        if (row + ViewsCount >= count) row = Math.Max(0, count - ViewsCount + ADDON_VIEWS_COUNT);
        Offset = HeightOf(row);
        Scroll.Velocity = SCROLL_VELOCITY;
        FindFirst(count);
        ShowRows();
    }

    /// <summary>
    /// Takes in that the list now has so many rows, of which some have come at one end. Those that came at the top move the others
    /// down, and the view with them.
    /// </summary>
    public void ApplyDataTo(int _count, int _newCount, ScrollerDirection _direction)
    {
        if (!IsInitialised) return;
        if (count == 0 || ViewsCount >= _count)
        {
            InitData(_count);
            return;
        }
        CalculateSizesPositions(_count);
        if (_direction == ScrollerDirection.Top) Offset += HeightOf(_newCount);
        Refresh();
    }

    /// <summary>Takes a row out that the owner has already forgotten; those behind it move up.</summary>
    public void Recycle(int _index)
    {
        if (count <= 1 || !IsInitialised)
        {
            RecycleAll();
            return;
        }
        CalculateSizesPositions(count - 1);
        Refresh(_index);
    }

    /// <summary>Shows no row at all; the objects stay for the next ones.</summary>
    public void RecycleAll()
    {
        count = 0;
        if (!IsInitialised) return;
        Array.Fill(indexes, -1);
        foreach (var item in items!) item.SetActive(false);
        foreach (var item in overrideItems.Values) item.SetActive(false);
    }

    /// <summary>Fills all rows in view again, because what they show has changed.</summary>
    public void UpdateVisible()
    {
        if (IsInitialised && count > 0) Refresh();
    }

    /// <summary>Of so many rows from the first on, with the space after each.</summary>
    float HeightOf(int rows) => rows < count ? -positions[rows] - topPadding : count > 0 ? -positions[^1] + heights[^1] + itemSpacing - topPadding : 0;
}

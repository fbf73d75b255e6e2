using System.Numerics;

namespace Lumavale.UI;

// Changes to a list that already has rows: jumps, and rows that are added or removed.
public sealed partial class PooledScroller
{
    /// <summary>The speed at which the list moves on for a moment after a jump.</summary>
    static readonly Vector2 SCROLL_VELOCITY = new(0, 50);

    /// <summary>Jumps to where the view begins with this row; for one of the last rows, to the end of the list.</summary>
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
    /// Shows <paramref name="_count"/> rows, after <paramref name="_newCount"/> of them were added at one end. When they were added at the top, the view moves
    /// down with the old rows.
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

    /// <summary>Removes a row whose data the owner has already removed. The rows below it move up.</summary>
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

    /// <summary>Hides all rows, and keeps their objects for the next ones.</summary>
    public void RecycleAll()
    {
        count = 0;
        if (!IsInitialised) return;
        Array.Fill(indexes, -1);
        foreach (var item in items!) item.SetActive(false);
        foreach (var item in overrideItems.Values) item.SetActive(false);
    }

    /// <summary>Fills all rows in view again. Call it when their data has changed.</summary>
    public void UpdateVisible()
    {
        if (IsInitialised && count > 0) Refresh();
    }

    /// <summary>Height of the first <paramref name="rows"/> rows, with the space after each.</summary>
    float HeightOf(int rows) =>
        rows < count ? -positions[rows] - topPadding
        : count > 0 ? -positions[^1] + heights[^1] + itemSpacing - topPadding
        : 0;
}

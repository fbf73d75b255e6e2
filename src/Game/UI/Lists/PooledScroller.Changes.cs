using System.Numerics;

namespace Lumavale.UI;

public enum ScrollerDirection { Top, Bottom, Left, Right }

public sealed partial class PooledScroller : IPointerDrop
{
    static readonly Vector2 SCROLL_VELOCITY = new(0, 50);

    float previousScrollPosition = -1;
    bool isCanLoadUp, isCanLoadDown;

    public bool isPullTop = true;
    public bool isPullBottom = true;
    public string topPullLabel = "Pull to refresh";
    public string topReleaseLabel = "Release to load";
    public string bottomPullLabel = "Pull to refresh";
    public string bottomReleaseLabel = "Release to load";
    /// <summary>Pulled so far, the list offers to load.</summary>
    public float labelOffset = 85;
    /// <summary>Pulled so many times as far, it does so when it is let go.</summary>
    public float pullValue = 1.5f;
    public TextStyle? labelsStyle;

    /// <summary>The list was pulled beyond its end and let go.</summary>
    public Action<ScrollerDirection> OnPull = static _ => { };

    public TextLabel TopLabel { get; private set; } = null!;

    public TextLabel BottomLabel { get; private set; } = null!;

    // ---- Jumps and changes ----

    /// <summary>Brings a row to the top of the view, as far as the list reaches.</summary>
    public void ScrollTo(int _index)
    {
        int pool = items!.Length, target = Math.Clamp(_index, 0, count);
        if (target + pool >= count) target = count - pool + ADDON_VIEWS_COUNT;
        if (target - pool >= 1)
        {
            for (int slot = 0; slot < pool && slot < count; slot++)
            {
                int row = target - 2 + slot;
                if (row >= count) break;
                ItemAt(slot).SetActive(true);
                Show(ItemAt(slot), row);
            }
            previousPosition = target - pool;
        }
        else InitData(count);
        Offset = LengthBefore(target);
        Scroll.Velocity = SCROLL_VELOCITY;
    }

    /// <summary>The list has other rows now.</summary>
    /// <param name="_newCount">So many of them are new, at the end that <paramref name="_direction"/> names.</param>
    public void ApplyDataTo(int _count, int _newCount, ScrollerDirection _direction)
    {
        if (!IsInitialised) return;
        int pool = items!.Length;
        if (count == 0 || pool >= _count)
        {
            InitData(_count);
            return;
        }
        count = _count;
        SetLength(CalculateSizesPositions(_count));
        if (_direction == ScrollerDirection.Top)
        {
            Offset = LengthBefore(_newCount);
            previousPosition = _newCount;
        }
        int row = NextPosition(Offset - itemSpacing);
        if (row < 0) (previousPosition, row) = (0, 1);
        if (!isComplexList) Array.Fill(indexes, -1);
        for (int i = 0; i < pool && row < count; i++, row++)
        {
            var item = ItemFor(row % pool, i);
            item.SetActive(true);
            Show(item, row);
        }
    }

    /// <summary>Takes one row out of the list.</summary>
    public void Recycle(int _index)
    {
        count--;
        if (count <= 0 || !IsInitialised)
        {
            RecycleAll();
            return;
        }
        float length = CalculateSizesPositions(count);
        if (Enumerable.Range(0, items!.Length).Select(ItemAt).FirstOrDefault(item => item.Name == _index.ToString()) is not { } gone) return;
        gone.SetActive(false);
        SetLength(length);
        UpdateVisible();
        for (int i = 0; i < Math.Min(items.Length, count); i++)
        {
            if (!int.TryParse(ItemAt(i).Name, out int row) || row >= count) continue;
            var rect = ItemFor(i, i).Rect!;
            (rect.AnchoredPosition, rect.SizeDelta) = (new Vector2(0, positions[row]), new Vector2(rect.SizeDelta.X, heights[row]));
        }
    }

    /// <summary>Empties the list; its objects stay for the next rows.</summary>
    public void RecycleAll()
    {
        count = 0;
        if (!IsInitialised) return;
        for (int i = 0; i < items!.Length; i++) ItemAt(i).SetActive(false);
    }

    /// <summary>Fills what can be seen anew.</summary>
    public void UpdateVisible()
    {
        if (!IsInitialised) return;
        for (int i = 0; i < items!.Length; i++)
        {
            var item = ItemAt(i);
            item.SetActive(i < count);
            if (i < count && int.Parse(item.Name) is var row && row < count) OnFill(row, item);
        }
    }

    float LengthBefore(int row) => heights.Take(row).Sum(height => (float)height + itemSpacing);

    // ---- Pulling past an end ----

    void CreateLabels()
    {
        TopLabel = CreateLabel("TopLabel", topPullLabel, 1);
        BottomLabel = CreateLabel("BottomLabel", bottomPullLabel, 0);
    }

    TextLabel CreateLabel(string name, string text, float edge)
    {
        var target = new SceneObject(name, Scroll.View.Object);
        var rect = target.Add<UIRect>();
        (rect.Anchors, rect.Pivot, rect.SizeDelta) = (new Anchors(new Vector2(0, edge), new Vector2(1, edge)), new Vector2(.5f, edge), new Vector2(0, labelOffset));
        var label = target.Add<TextLabel>();
        (label.Style, label.Size, label.Text) = (labelsStyle, 30, text);
        target.SetActive(false);
        return label;
    }

    void FollowPull()
    {
        isCanLoadUp = isCanLoadDown = false;
        if (items == null) return;
        float offset = Offset, below = offset, position = NormalizedPosition;
        if (position < 0) below = offset - previousScrollPosition;
        else if (position is not (0 or 1)) (previousScrollPosition, below) = (offset, 0);
        isCanLoadUp = Offer(isPullTop, -offset, TopLabel, topPullLabel, topReleaseLabel);
        isCanLoadDown = Offer(isPullBottom, below, BottomLabel, bottomPullLabel, bottomReleaseLabel);
    }

    /// <returns>True when letting go loads.</returns>
    bool Offer(bool isOffered, float pull, TextLabel label, string pullText, string releaseText)
    {
        bool isShown = isOffered && pull > labelOffset, isFar = isShown && pull > labelOffset * pullValue;
        label.Object.SetActive(isShown);
        if (isShown) label.Text = isFar ? releaseText : pullText;
        return isFar;
    }

    void IPointerDrop.OnPointerDrop(PointerEvent pointer)
    {
        var (up, down) = (isCanLoadUp, isCanLoadDown);
        isCanLoadUp = isCanLoadDown = false;
        if (up) OnPull(ScrollerDirection.Top);
        else if (down) OnPull(ScrollerDirection.Bottom);
    }
}

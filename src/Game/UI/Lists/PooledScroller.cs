using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// A list of any length that keeps only as many row objects as can be seen, and uses them again as it scrolls. It stands on the object of a vertical
/// scroll view. Its owner says how high each row is (<see cref="OnHeight"/>), fills a row's object when that comes to show another row (<see cref="OnFill"/>),
/// and starts with <see cref="InitData"/>. Single rows can have objects of their own, which are placed once and stay.
/// </summary>
public sealed partial class PooledScroller : Component
{
    /// <summary>So many objects more than fit the view.</summary>
    const int ADDON_VIEWS_COUNT = 8;

    readonly Dictionary<int, SceneObject> overrideItems = [];
    readonly List<int> heights = [];
    readonly List<float> positions = [];
    SceneObject[]? items;
    /// <summary>The row with which each object was filled.</summary>
    int[] indexes = [];
    float averageHeight;
    /// <summary>The rows differ in height.</summary>
    bool isComplexList;
    int count, previousPosition = -1;

    public required SceneObject templateItem;
    public List<OverrideItemSlot> overrideTemplateItems = [];
    public int topPadding = 10;
    public int bottomPadding = 10;
    public int itemSpacing = 10;
    /// <summary>As large as what can be seen of the list; none: its own rectangle.</summary>
    public UIRect? parentContainer;

    public delegate int HeightItem(int index);

    /// <summary>How high a row is.</summary>
    public event HeightItem? OnHeight;

    /// <summary>Draws a row into an object.</summary>
    public Action<int, SceneObject> OnFill = static (_, _) => { };

    public UIScroll Scroll { get; private set; } = null!;

    public UIRect Content => Scroll.Content;

    public bool IsInitialised { get; private set; }

    public int ViewsCount => items?.Length ?? 0;

    public float NormalizedPosition => Scroll.VerticalPosition;

    public SceneObject[]? GetAllViews() => items;

    // ---- Data ----

    /// <summary>Lays the rows out and shows the first ones.</summary>
    /// <param name="_isOtherSide">Begins at the end of the list.</param>
    public void InitData(int _count, bool _isOtherSide = false)
    {
        if (_count < 1)
        {
            EngineLog.Warning("Can't init empty list!");
            return;
        }
        IsInitialised = true;
        float length = CalculateSizesPositions(_count);
        CreateViews(_isForceCreate: false);
        (previousPosition, count) = (0, _count);
        SetLength(length);
        Offset = _isOtherSide ? length : 0;
        int pool = items!.Length, first = _isOtherSide && _count >= pool ? _count - pool : 0;
        for (int i = 0; i < pool; i++)
        {
            items[i].SetActive(!overrideItems.ContainsKey(i) && i < _count);
            if (i < _count) Show(items[i], first + i);
        }
        foreach (var (row, item) in overrideItems)
        {
            item.SetActive(row < _count);
            if (row < _count) Show(item, row);
        }
    }

    /// <summary>Gives a row an object of its own, from the next start on.</summary>
    public void AddOverrideItem(int _index, UIRect _item, bool _spawnImmediately)
    {
        if (!overrideTemplateItems.Exists(slot => slot.key == _index)) overrideTemplateItems.Add(new OverrideItemSlot(_index, _item.Object, _spawnImmediately));
    }

    public void RemoveOverrideItem(int _index)
    {
        if (overrideTemplateItems.Find(slot => slot.key == _index) is { } slot) overrideTemplateItems.Remove(slot);
    }

    /// <summary>Another row has this object from now on.</summary>
    public void ReplaceOverrideItem(int _oldIndex, int _newIndex)
    {
        if (overrideTemplateItems.Find(slot => slot.key == _oldIndex) is { } slot) slot.key = _newIndex;
        if (overrideItems.Remove(_oldIndex, out var item)) overrideItems.Add(_newIndex, item);
    }

    public bool TryGetOverrideItem(int _index, out SceneObject? _item) => overrideItems.TryGetValue(_index, out _item);

    /// <summary>Ends all row objects, with everything that the owner has put into them.</summary>
    public void ClearViews()
    {
        if (items == null) return;
        DestroyViews();
        foreach (var child in Content.Object.Children.Reverse().ToArray()) child.Destroy();
    }

    /// <summary>Makes new row objects for so many rows; the owner then starts with <see cref="InitData"/>.</summary>
    public void RefreshViews(int _count)
    {
        if (items == null) return;
        DestroyViews();
        CalculateSizesPositions(_count);
        CreateViews(_isForceCreate: true);
    }

    // ---- Each frame ----

    protected override void OnCreate()
    {
        Scroll = Get<UIScroll>() ?? throw new InvalidOperationException($"{Object.Name} has no scroll view");
        Scroll.OnMoved.Add(FollowPull);
        CreateLabels();
    }

    protected override void OnUpdate()
    {
        if (count == 0 || !IsInitialised) return;
        if (isComplexList) StepToNextRow();
        else ShowRowsInView();
    }

    void ShowRowsInView()
    {
        int pool = items!.Length, first = (int)MathF.Floor((Offset - itemSpacing) / (averageHeight + itemSpacing));
        for (int row = Math.Max(0, first); row < Math.Min(count, first + pool); row++)
        {
            int slot = row % pool;
            var item = ItemFor(slot, row);
            if (indexes[slot] == row) Place(item, row);
            else
            {
                indexes[slot] = row;
                ShowAt(slot, row);
            }
        }
    }

    /// <summary>Rows of different height move on by one a frame.</summary>
    void StepToNextRow()
    {
        float offset = Offset - itemSpacing;
        if (offset <= 0 && ItemAt(0).Rect!.AnchoredPosition.Y < -topPadding)
        {
            InitData(count);
            return;
        }
        int row = previousPosition, next = NextPosition(offset);
        if (offset < 0 || row < 0 || row >= heights.Count || next < 0) return;
        int shown = next > row ? next + items!.Length - 1 : next;
        if (shown < count) ShowAt(shown % items!.Length, shown);
        previousPosition = next;
    }

    int NextPosition(float offset) =>
        previousPosition + (previousPosition >= 0 && previousPosition < heights.Count && offset > MathF.Abs(positions[previousPosition]) + heights[previousPosition] ? 1 : -1);

    // ---- Rows and objects ----

    /// <summary>How far the list is scrolled down.</summary>
    float Offset
    {
        get => Content.AnchoredPosition.Y;
        set => Content.AnchoredPosition = new Vector2(Content.AnchoredPosition.X, value);
    }

    SceneObject ItemAt(int slot) => overrideItems.GetValueOrDefault(slot) ?? items![slot];

    SceneObject ItemFor(int slot, int row) => overrideItems.ContainsKey(row) ? ItemAt(slot) : items![slot];

    void ShowAt(int slot, int row)
    {
        var item = ItemFor(slot, row);
        if (row != slot) item.SetActive(true);
        Show(item, row);
    }

    void Show(SceneObject item, int row)
    {
        Place(item, row);
        item.Rect!.SizeDelta = new Vector2(item.Rect.SizeDelta.X, heights[row]);
        item.Name = row.ToString();
        OnFill(row, item);
    }

    void Place(SceneObject item, int row) => item.Rect!.AnchoredPosition = new Vector2(item.Rect.AnchoredPosition.X, positions[row]);

    void SetLength(float length) => Content.SizeDelta = new Vector2(Content.SizeDelta.X, length);

    /// <returns>The length of the whole list.</returns>
    float CalculateSizesPositions(int _count)
    {
        heights.Clear();
        positions.Clear();
        float sum = 0;
        for (int i = 0; i < _count; i++)
        {
            int height = OnHeight!(i);
            heights.Add(height);
            positions.Add(-(sum + topPadding + i * itemSpacing));
            sum += height;
        }
        averageHeight = sum / _count;
        isComplexList = averageHeight != heights[0];
        return sum + topPadding + bottomPadding + (_count - 1) * itemSpacing;
    }

    void CreateViews(bool _isForceCreate)
    {
        if (items != null) return;
        if (Content.Object.Children.Count > 0 && !_isForceCreate) items = [.. Content.Object.Children];
        else
        {
            int average = heights.Sum(height => height + itemSpacing) / heights.Count;
            float view = MathF.Abs((parentContainer ?? Object.Rect!).Size.Y);
            items = new SceneObject[(int)MathF.Round(view / average) + ADDON_VIEWS_COUNT];
            for (int i = 0; i < items.Length; i++)
            {
                if (TemplateOf(i) is { } own) overrideItems[i] = Spawn(own, active: false);
                items[i] = Spawn(templateItem, active: false);
            }
        }
        foreach (var slot in overrideTemplateItems)
            if (slot.SpawnImmediately && !overrideItems.ContainsKey(slot.key)) overrideItems[slot.key] = Spawn(slot.value!, active: true);
        indexes = new int[items.Length];
    }

    SceneObject? TemplateOf(int row) => overrideItems.ContainsKey(row) ? null : overrideTemplateItems.Find(slot => slot.key == row)?.value;

    SceneObject Spawn(SceneObject template, bool active)
    {
        var item = template.Instantiate(Content.Object, active: false);
        item.LocalScale = Vector2.One;
        var rect = item.Rect!;
        (rect.Pivot, rect.Anchors, rect.SizeDelta, rect.AnchoredPosition) = (new Vector2(.5f, 1), Anchors.Parse("stretch-x top"), default, default);
        item.SetActive(active);
        return item;
    }

    void DestroyViews()
    {
        IsInitialised = false;
        for (int i = items!.Length - 1; i >= 0; i--) items[i].Destroy();
        foreach (var item in overrideItems.Values) item.Destroy();
        overrideItems.Clear();
        (items, indexes) = (null, []);
    }
}

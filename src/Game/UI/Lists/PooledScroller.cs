using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Lumavale.UI;

/// <summary>
/// A list of any length that needs only as many objects as fit in its view, and a few more. It stands beside a <see cref="UIScroll"/>, whose
/// content hangs from the top. The owner tells how high each row is (<see cref="OnHeight"/>) and fills an object whenever it comes to show
/// another row (<see cref="OnFill"/>); the object's name is the number of its row. A few rows can have objects of their own, which stay theirs.
/// </summary>
public sealed partial class PooledScroller : Component
{
    /// <summary>Objects beyond those that fit in the view.</summary>
    const int ADDON_VIEWS_COUNT = 8;

    /// <summary>Returns the height of a row.</summary>
    public delegate int HeightItem(int index);

    public SceneObject? templateItem;
    public List<OverrideItemSlot> overrideTemplateItems = [];
    /// <summary>Space before the first row and after the last.</summary>
    public int topPadding = 10, bottomPadding = 10;
    public int itemSpacing = 10;
    /// <summary>A rectangle as high as the visible part of the list; null for the component's own.</summary>
    public UIRect? parentContainer;

    /// <summary>Row number r is shown by items[r % items.Length].</summary>
    SceneObject[]? items;
    /// <summary>The row that each object shows.</summary>
    int[] indexes = [];
    readonly Dictionary<int, SceneObject> overrideItems = [];
    readonly List<int> heights = [];
    readonly List<float> positions = [];
    /// <summary>True when the rows differ in height.</summary>
    bool isComplexList;
    /// <summary>The first row in view.</summary>
    int first;
    int count;

    public event HeightItem? OnHeight;

    /// <summary>Gets the row and its object.</summary>
    public Action<int, SceneObject> OnFill = (_, _) => { };

    public UIScroll Scroll => field ??= Get<UIScroll>() ?? throw new InvalidOperationException($"{this} has no scroll view");

    public UIRect Content => Scroll.Content;

    /// <summary>1 shows the top, 0 the end.</summary>
    public float NormalizedPosition => Scroll.VerticalPosition;

    public bool IsInitialised { get; private set; }

    public int ViewsCount => items?.Length ?? 0;

    /// <summary>Null before the first rows are shown.</summary>
    public SceneObject[]? GetAllViews() => items;

    float Offset
    {
        get => Content.AnchoredPosition.Y;
        set => Content.AnchoredPosition = Content.AnchoredPosition with { Y = value };
    }

    // ---- Rows ----

    /// <summary>Shows <paramref name="_count"/> rows, and scrolls to the last one if <paramref name="_isOtherSide"/> is true.</summary>
    public void InitData(int _count, bool _isOtherSide = false)
    {
        if (_count < 1)
        {
            EngineLog.Warning("Can't init empty list!");
            return;
        }
        CalculateSizesPositions(_count);
        if (items == null) CreateViews();
        IsInitialised = true;
        Offset = Math.Min(0, Offset); // to the top; a list that is pulled past it comes back by itself
        if (_isOtherSide) Scroll.VerticalPosition = 0;
        Refresh();
    }

    /// <summary>Destroys all objects of the list, with everything that was put into them. The next <see cref="InitData"/> makes new ones.</summary>
    public void ClearViews()
    {
        if (items == null) return;
        DestroyViews();
        for (int i = Content.Object.Children.Count - 1; i >= 0; i--) Content.Object.Child(i).Destroy();
    }

    /// <summary>Creates new objects for a list of <paramref name="_count"/> rows. <see cref="InitData"/> then fills them.</summary>
    public void RefreshViews(int _count)
    {
        if (items == null) return;
        DestroyViews();
        CalculateSizesPositions(_count);
        CreateViews(_isForceCreate: true);
    }

    void CalculateSizesPositions(int _count)
    {
        count = _count;
        heights.Clear();
        positions.Clear();
        float end = topPadding;
        for (int i = 0; i < _count; i++)
        {
            heights.Add(OnHeight!(i));
            positions.Add(-end);
            end += heights[i] + itemSpacing;
        }
        isComplexList = heights.Exists(height => height != heights[0]);
        Content.SizeDelta = Content.SizeDelta with { Y = end - itemSpacing + bottomPadding };
    }

    // ---- Rows with objects of their own ----

    /// <summary>Gives a row an object of its own. It is created when the list next creates objects.</summary>
    /// <param name="_spawnImmediately">False to create it only if the row is among the first, for which the list has objects from the start.</param>
    public void AddOverrideItem(int _index, UIRect _item, bool _spawnImmediately)
    {
        if (FindOverride(_index) == null) overrideTemplateItems.Add(new OverrideItemSlot(_index, _item.Object, _spawnImmediately));
    }

    /// <summary>Takes a row's own object away. If the object already exists, it stays until the list is cleared.</summary>
    public void RemoveOverrideItem(int _index)
    {
        if (FindOverride(_index) is { } slot) overrideTemplateItems.Remove(slot);
    }

    public void ReplaceOverrideItem(int _oldIndex, int _newIndex)
    {
        if (FindOverride(_oldIndex) is { } slot) slot.key = _newIndex;
        if (overrideItems.Remove(_oldIndex, out var item)) overrideItems.Add(_newIndex, item);
    }

    public bool TryGetOverrideItem(int _index, [NotNullWhen(true)] out SceneObject? _item) => overrideItems.TryGetValue(_index, out _item);

    OverrideItemSlot? FindOverride(int index) => overrideTemplateItems.Find(slot => slot.key == index);

    // ---- Objects ----

    void CreateViews(bool _isForceCreate = false)
    {
        var content = Content.Object;
        // Objects that an author has put into the list are used instead of copies.
        if (content.Children.Count > 0 && !_isForceCreate) items = [.. content.Children];
        else
        {
            UILayout.Now();
            int averageRow = (heights.Sum() + heights.Count * itemSpacing) / heights.Count;
            float viewHeight = (parentContainer ?? Object.Rect!).Size.Y;
            items = new SceneObject[(int)MathF.Round(viewHeight / averageRow) + ADDON_VIEWS_COUNT];
            for (int i = 0; i < items.Length; i++) items[i] = SpawnItem(templateItem!, active: false);
        }
        indexes = new int[items.Length];
        Array.Fill(indexes, -1);
        foreach (var slot in overrideTemplateItems)
            if ((slot.SpawnImmediately || slot.key < items.Length) && !overrideItems.ContainsKey(slot.key))
                overrideItems[slot.key] = SpawnItem(slot.value!, active: true);
    }

    /// <summary>Creates an object as wide as the content, and anchored to its top.</summary>
    SceneObject SpawnItem(SceneObject template, bool active)
    {
        var item = template.Instantiate(Content.Object, active: false);
        item.LocalScale = Vector2.One;
        var rect = item.Rect!;
        rect.Pivot = new Vector2(.5f, 1);
        rect.Anchors = Anchors.Parse("stretch-x top");
        rect.AnchoredPosition = default;
        rect.SizeDelta = default;
        item.SetActive(active);
        return item;
    }

    void DestroyViews()
    {
        IsInitialised = false;
        for (int i = items!.Length - 1; i >= 0; i--) items[i].Destroy();
        foreach (var item in overrideItems.Values) item.Destroy();
        items = null;
        overrideItems.Clear();
    }

    // ---- Following the view ----

    protected override void OnCreate()
    {
        Scroll.OnMoved.Add(Follow);
        CreateLabels();
    }

    protected override void OnLateUpdate() => Follow();

    /// <summary>Fills the rows that have come into view. It costs next to nothing while the same rows stay in view.</summary>
    void Follow()
    {
        if (!IsInitialised || count == 0) return;
        // With rows of different heights, only one comes into view at a time, except at the top, where none may be missing.
        FindFirst(isComplexList && Offset > 0 ? 1 : count);
        ShowRows();
    }

    /// <summary>Fills all objects again, except those for rows before <paramref name="from"/>.</summary>
    void Refresh(int from = 0)
    {
        foreach (ref int shown in indexes.AsSpan())
            if (shown >= from) shown = -1;
        FindFirst(count);
        ShowRows();
        foreach (var (row, item) in overrideItems)
        {
            item.SetActive(row < count);
            if (row < count) Fill(row, item);
        }
    }

    /// <summary>Finds the first row in view, but goes at most <paramref name="most"/> rows from the one found before.</summary>
    void FindFirst(int most)
    {
        first = Math.Clamp(first, 0, count - 1);
        for (int i = 0; i < most && first + 1 < count && IsAbove(first); i++) first++;
        for (int i = 0; i < most && first > 0 && !IsAbove(first - 1); i++) first--;

        bool IsAbove(int row) => positions[row] - heights[row] > -Offset;
    }

    void ShowRows()
    {
        int length = items!.Length;
        int start = Math.Clamp(first, 0, Math.Max(0, count - length));
        for (int row = start; row < start + length; row++)
        {
            int slot = row % length;
            if (indexes[slot] == row) continue;
            indexes[slot] = row;
            // Where one of the first rows has an object of its own, the ordinary one stays hidden. Further down, OnFill gets both.
            bool isShown = row < count && !(row < length && overrideItems.ContainsKey(row));
            items[slot].SetActive(isShown);
            if (isShown) Fill(row, items[slot]);
        }
    }

    void Fill(int row, SceneObject item)
    {
        var rect = item.Rect!;
        rect.AnchoredPosition = new Vector2(0, positions[row]);
        rect.SizeDelta = new Vector2(0, heights[row]);
        item.Name = row.ToString();
        OnFill(row, item);
    }
}

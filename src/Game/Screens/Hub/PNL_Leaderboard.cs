namespace Lumavale.Screens.Hub;

/// <summary>
/// A ranking of any length. The player's own line stays in sight, and leads to its place when it is touched. Pulled down, the list loads again.
/// </summary>
public sealed class PNL_Leaderboard : UIPanel_Popup
{
    const int RowHeight = 132;

    IReadOnlyList<RankingEntry> entries = [];
    RankingRow? ownRow;
    int ownPlace = -1;

    public required PooledScroller List { get; set; }
    public required StickyScroll Sticky { get; set; }
    /// <summary>An empty row with a line in it that can leave it.</summary>
    public required UIRect OwnRowTemplate { get; set; }
    public LocID PullText { get; set; } = 0;
    public LocID ReleaseText { get; set; } = 0;

    /// <summary>Brings the players, the best first, whenever the panel opens and when the list is pulled.</summary>
    [NotAuthored]
    public Func<Task<IReadOnlyList<RankingEntry>>> Load { get; set; } = () => Task.FromResult<IReadOnlyList<RankingEntry>>([]);

    public async Task Refresh()
    {
        entries = await Load();
        int place = entries.IndexOf(entry => entry.IsPlayer);
        if (place != ownPlace) MoveOwnRow(place);
        if (entries.Count == 0) List.RecycleAll();
        else List.InitData(entries.Count);
        if (ownRow.Exists() || !List.TryGetOverrideItem(ownPlace, out var row)) return;
        ownRow = row.GetBelow<RankingRow>()!;
        ownRow.Show(entries[ownPlace], ownPlace);
        ownRow.Get<UIButton>()!.OnClick.Add(Sticky.ScrollToTargetElement);
        Sticky.SetTarget(ownRow.Object.Rect, row.Rect);
    }

    protected override void OnInit()
    {
        List.OnHeight += _ => RowHeight;
        List.OnFill = Fill;
        List.OnPull = _ => Refresh().Forget(Name);
    }

    protected override void OnTurnOn()
    {
        List.TopLabel.VerticalAlign = TextVerticalAlign.Bottom; // above it hangs the ribbon
        (List.topPullLabel, List.topReleaseLabel) = (LocManager.GetTextViaLocHashID(PullText), LocManager.GetTextViaLocHashID(ReleaseText));
        Refresh().Forget(Name);
    }

    void MoveOwnRow(int place)
    {
        Sticky.UnregisterStickyScroll();
        if (ownRow.Exists()) ownRow.Object.Destroy(); // it may hang at the edge, outside its row
        List.ClearViews();
        List.RemoveOverrideItem(ownPlace);
        if (place >= 0) List.AddOverrideItem(place, OwnRowTemplate, true);
        ownPlace = place;
    }

    void Fill(int place, SceneObject item)
    {
        item.GetBelow<RankingRow>()?.Show(entries[place], place);
        if (place == ownPlace && ownRow.Exists()) ownRow.Show(entries[place], place);
    }
}

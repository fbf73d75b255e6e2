namespace Lumavale.Match3.View;

/// <summary>
/// The look of all power-ups. Each type has a template whose animator knows the parameters and states below. What a power-up shows when it goes off stands
/// in Bomb_TileViewArchetype.Animations.cs.
/// </summary>
public sealed partial class Bomb_TileViewArchetype : SceneObject_TileViewArchetype<Bomb_Tile, SceneObject_TileViewData>
{
    public static readonly int ExplodedAnimPropId = Animator.Hash("exploded");
    public static readonly int DoubleExplodedAnimPropId = Animator.Hash("doubleExploded");
    public static readonly int ChargeAnimPropId = Animator.Hash("charging");
    public static readonly int RaisedAnimPropId = Animator.Hash("raised");
    public static readonly int InitialAnimPropId = Animator.Hash("initial");
    public static readonly int BornAnimPropId = Animator.Hash("born");

    public static readonly int InitialAnimStateId = Animator.Hash("Initial Explode");
    public static readonly int ExplodeAnimStateId = Animator.Hash("Explode");
    public static readonly int ExplosionDoubleAnimStateId = Animator.Hash("DoubleExplode");
    public static readonly int RaiseAnimStateId = Animator.Hash("Raise");
    public static readonly int OffAnimStateId = Animator.Hash("Off");

    readonly Dictionary<BombType, SceneObjectRecycler> recyclers = [];

    // ---- The disco ball's lines, by the colour that they reach for ----

    public Color BlueLineColour { get; set; } = Color.Parse("#0000FF");

    public Color RedLineColour { get; set; } = Color.Parse("#FF0000");

    public Color GreenLineColour { get; set; } = Color.Parse("#00FF00");

    public Color YellowLineColour { get; set; } = Color.Parse("#FFEB04");

    public Color PinkLineColour { get; set; } = Color.Parse("#FF0080");

    public Color DefaultLineColour { get; set; } = Color.White;

    // ---- Templates ----

    public SceneObject? HomingBomb { get; set; }

    public SceneObject? LargeBomb { get; set; }

    public SceneObject? HorizontalBomb { get; set; }

    public SceneObject? VerticalBomb { get; set; }

    public SceneObject? DiscoBall { get; set; }

    /// <summary>The template itself, for panels that show the power-ups.</summary>
    public SceneObject GetBombSceneObject(BombType bombType) => TemplateOf(bombType) ?? throw NoRecycler(bombType);

    // ---- Views ----

    protected override void OnTileViewInit(Bomb_Tile tile, SceneObject_TileViewData tileView, BoardController boardController)
    {
        foreach (var type in Enum.GetValues<BombType>())
        {
            if (TemplateOf(type) is not { } template) throw new InvalidOperationException($"No {NameOf(type)} set on {Name}");
            if (BoardContainer.Exists()) recyclers[type] = new(template, BoardContainer);
        }
    }

    protected override SceneObject GetSceneObject(Bomb_Tile tile, SceneObject_TileViewData tileView, BoardController boardController)
    {
        tileView.Recycled = true;
        var shown = GetBombRecycler(tile.BombType).GetNew();
        // The rules may still ask a power-up that is gone for an animation. It then gets a new view, whose picture stays hidden.
        if (tile.Removed) shown.SetActive(false);
        SetLifted(shown, tile.FromDisco);
        return shown;
    }

    /// <summary>A power-up that a disco ball has made is drawn above the darkened board, like the piece that it replaces.</summary>
    static void SetLifted(SceneObject shown, bool isLifted)
    {
        var group = isLifted ? shown.GetOrAdd<SortingGroup>() : shown.Get<SortingGroup>();
        if (group == null) return;
        group.Enabled = isLifted;
        group.Order = TileViewSortingGroupControl.LiftedOrder;
    }

    protected override void DestroySceneObject(Bomb_Tile tile, SceneObject_TileViewData tileView, BoardController boardController)
    {
        var recycler = GetBombRecycler(tile.BombType);
        if (!tileView.AutoDestroy || !tileView.SceneObject.Exists()) return;
        if (tileView.Recycled) recycler.Release(tileView.SceneObject);
        else tileView.SceneObject.Destroy();
        tileView.SceneObject = null;
    }

    /// <summary>Shows no swap for two power-ups that combine, because they have an animation of their own.</summary>
    protected override void OnTileSwapped(Bomb_Tile tile, BoardPosition swapPosition, SceneObject_TileViewData tileView, BoardController boardController)
    {
        bool combines = boardController.BoardState.Tiles[swapPosition]?.TileArchetype is Bomb_TileArchetype && !BoosterSwapsAnything;
        if (!combines) base.OnTileSwapped(tile, swapPosition, tileView, boardController);
    }

    static bool BoosterSwapsAnything
    {
        get
        {
            if (Service.TryGet<Match3BoosterService>() is not { } boosters || string.IsNullOrEmpty(boosters.EnabledBooster)) return false;
            return boosters.GetBoosterArchetype(boosters.EnabledBooster).SwapsAnything;
        }
    }

    SceneObjectRecycler GetBombRecycler(BombType bombType) => recyclers.GetValueOrDefault(bombType) ?? throw NoRecycler(bombType);

    SceneObject? TemplateOf(BombType bombType) => bombType switch
    {
        BombType.Homing => HomingBomb,
        BombType.Large => LargeBomb,
        BombType.HorizontalRow => HorizontalBomb,
        BombType.VerticalRow => VerticalBomb,
        BombType.DiscoBall => DiscoBall,
        _ => throw new InvalidOperationException($"Invalid tile bomb type: {bombType}"),
    };

    static string NameOf(BombType bombType) => bombType switch
    {
        BombType.Homing => "homingBomb",
        BombType.Large => "largeBomb",
        BombType.HorizontalRow => "horizontalBomb",
        BombType.VerticalRow => "verticalBomb",
        _ => "discoBall",
    };

    static InvalidOperationException NoRecycler(BombType bombType) => new($"No recycler set for bomb type: {bombType}");
}

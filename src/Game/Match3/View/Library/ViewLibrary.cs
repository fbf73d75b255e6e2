namespace Lumavale.Match3.View;

/// <summary>
/// The look of the board: which view draws which kind, the icons, and (in the file beside this one) what all views share. Kinds bring their own entries, see
/// <see cref="ViewLibraryPage"/>.
/// </summary>
public sealed partial class ViewLibrary : BaseLoadableMatch3Asset
{
    readonly Dictionary<BaseArchetype, BaseViewArchetype> archetypeLookup = [];
    readonly Dictionary<BaseArchetype, Picture> archetypeIconLookup = [];

    public ArchetypePair[] ArchetypePairs { get; set; } = [];

    public TileColourIcon[] ColourIcons { get; set; } = [];

    public ArchetypeIcon[] Icons { get; set; } = [];

    /// <summary>Below this folder lie the pages of the kinds.</summary>
    public string PagesFolder { get; set; } = "kinds";

    /// <summary>Each look once, those of cells included.</summary>
    public IEnumerable<BaseViewArchetype> AllTileViewArchetypes => ArchetypePairs.Select(pair => pair.ViewArchetype).OfType<BaseViewArchetype>().Distinct();

    /// <summary>An entry without one of its sides is an error.</summary>
    public void Validate()
    {
        foreach (var pair in ArchetypePairs)
        {
            if (pair.GameplayArchetype == null || pair.ViewArchetype == null)
                throw new InvalidOperationException($"View Library archetype pair is missing value! {pair.GameplayArchetype} : {pair.ViewArchetype}");
        }
    }

    /// <summary>None for a kind without a look.</summary>
    public BaseViewArchetype? GetViewArchetype(BaseArchetype archetype)
    {
        if (archetypeLookup.Count == 0) FillArchetypeLookup();
        return archetypeLookup.GetValueOrDefault(archetype);
    }

    public Picture GetColourTileIcon(TileColour colour) =>
        FindColour(colour) is { } entry && (entry.HasOverride ? entry.OverrideIcon : entry.Icon) is { } icon
            ? icon
            : throw new InvalidOperationException($"No icon set for tile colour: {colour}");

    public Picture GetColourTileShadowIcon(TileColour colour) =>
        FindColour(colour) is { } entry && (entry.HasOverride ? entry.OverrideShadowIcon : entry.ShadowIcon) is { } icon
            ? icon
            : throw new InvalidOperationException($"No shadow icon set for tile colour: {colour}");

    /// <summary>From now on, and until it is removed, the colour looks like this.</summary>
    public void OverrideColourIcon(TileColour colour, Picture colourSprite, Picture shadowSprite)
    {
        var entry = FindColour(colour) ?? throw new InvalidOperationException($"Unable to override tile colour {colour} since it is missing from the list!");
        (entry.HasOverride, entry.OverrideIcon, entry.OverrideShadowIcon) = (true, colourSprite, shadowSprite);
    }

    public void RemoveColourIconOverride(TileColour colour)
    {
        var entry = FindColour(colour)
            ?? throw new InvalidOperationException($"Unable to remove overridden tile colour {colour} since it is missing from the list!");
        entry.HasOverride = false;
    }

    /// <summary>What stands for the kind in goals.</summary>
    public Picture GetArchetypeIcon(BaseArchetype archetype)
    {
        if (archetypeIconLookup.Count == 0)
            foreach (var entry in Icons) archetypeIconLookup[entry.Archetype] = entry.Icon;
        if (archetypeIconLookup.TryGetValue(archetype, out var icon)) return icon;
        string problem = $"No icon set for archetype: {archetype}";
        if (GetViewArchetype(archetype) is not { } look || TemplateOf(look)?.GetBelow<Sprite>()?.Picture is not { } shown) throw new InvalidOperationException(problem);
        Assets.Report(archetype, problem);
        return archetypeIconLookup[archetype] = shown;
    }

    /// <summary>What a goal shows for a target.</summary>
    public Picture GetGoalIcon(IGoalTargetObject target) =>
        target is CollectColourTiles_Goal.TargetTileObject { Colour: var colour } ? GetColourTileIcon(colour)
        : GetArchetypeIcon(target.TargetArchetype ?? throw new InvalidOperationException($"No icon set for goal target: {target.TargetName}"));

    /// <summary>Where the views of a new board stand.</summary>
    public SceneObject GetNewBoardContainer() => BoardContainerTemplate?.Instantiate() ?? new SceneObject("Board Container");

    protected override void OnLoaded()
    {
        StandIn();
        // No board does without these: for a file that can't be read, something like it stands in.
        Picture.OnDemand(() => Assets.LoadOrDefault<Standard_CellViewArchetype>("kinds/floor/view", () => new() { OrderInLayer = -20, FrameOrder = -6 }));
        Picture.OnDemand(() => Assets.LoadOrDefault<StandardColour_TileViewArchetype>("kinds/colours/view", () => new() { IsSelectable = true }));
        Picture.OnDemand(() => Assets.LoadOrDefault<Bomb_TileViewArchetype>("kinds/power-ups/view", () => new() { IsSelectable = true }));
        var pages = Assets.LoadAllWithoutPictures<ViewLibraryPage>(PagesFolder).ToArray();
        var known = ArchetypePairs.Select(pair => pair.GameplayArchetype).ToHashSet();
        ArchetypePairs = [.. ArchetypePairs, .. pages.SelectMany(page => page.ArchetypePairs.Where(pair => IsUsable(pair, page)))];
        ColourIcons = [.. ColourIcons, .. pages.SelectMany(page => page.ColourIcons)];
        Icons = [.. Icons, .. pages.SelectMany(page => page.Icons)];
        ArchetypePairs = [.. ArchetypePairs, .. Assets.LoadAll<BaseArchetype>(PagesFolder).Where(known.Add).Select(FindLook).OfType<ArchetypePair>()];
        foreach (var colour in Enum.GetValues<TileColour>()) Picture.OnDemand(() => FindOrAdd(colour));

        // One bad entry would bar every board.
        bool IsUsable(ArchetypePair pair, ViewLibraryPage page)
        {
            var (kind, look) = (pair.GameplayArchetype, pair.ViewArchetype);
            bool canShow = CanShow(look, kind);
            if (canShow && known.Add(kind)) return true;
            Assets.Report(page, $"ArchetypePairs: {(canShow ? $"{kind.Key} has a look already" : $"{look.Key} can't show {kind.Key}")}");
            return false;
        }
    }

    /// <summary>If no author says otherwise, a colour looks like the picture that is called after it.</summary>
    TileColourIcon FindOrAdd(TileColour colour)
    {
        if (FindColour(colour) is not { } entry) ColourIcons = [.. ColourIcons, entry = new() { Colour = colour }];
        entry.Icon ??= Assets.LoadOrNone<Picture>($"pieces/piece-{colour}".ToLowerInvariant()) ?? Assets.TryLoad<Picture>("pieces/piece-wildcard");
        entry.ShadowIcon ??= entry.Icon;
        return entry;
    }

    /// <summary>For a kind that no page gives a look: that which lies beside it, for most are called "kind" and "view", or else its icon.</summary>
    ArchetypePair? FindLook(BaseArchetype kind)
    {
        string[] names = [kind.Key.Replace("/kind", "/view").Replace("-kind", "-view"), kind.Key[..(kind.Key.LastIndexOf('/') + 1)] + "view"];
        var look = names.Where(name => name != kind.Key).Select(Assets.TryLoad<BaseViewArchetype>).FirstOrDefault(look => look != null && CanShow(look, kind));
        if (look == null && Array.Find(Icons, entry => entry.Archetype == kind)?.Icon is { } icon)
            look = kind is BaseTileArchetype ? new SingleSprite_TileViewArchetype { Sprite = icon } : new SingleSprite_CellViewArchetype { Sprite = icon };
        if (look == null) return null;
        Assets.Report(kind, $"No {nameof(ViewLibraryPage)} gives it a look: {(look.Key == "" ? "its icon" : look.Key)} stands in");
        return new() { GameplayArchetype = kind, ViewArchetype = look };
    }

    /// <summary>It is made for such pieces, and has the template that it may need.</summary>
    static bool CanShow(BaseViewArchetype look, BaseArchetype kind)
    {
        var (shown, made) = (PieceOf(look), PieceOf(kind));
        return (shown.IsAssignableFrom(made) || made.IsAssignableFrom(shown)) && (TypeTable.FindMember(look.GetType(), "Template") == null || TemplateOf(look) != null);
    }

    /// <summary>The record that the hooks of a kind or look receive.</summary>
    static Type PieceOf(Asset hooks)
    {
        for (var type = hooks.GetType(); type != null; type = type.BaseType)
            if (type.GenericTypeArguments is [var piece, ..] && (piece.IsAssignableTo(typeof(Tile)) || piece.IsAssignableTo(typeof(Cell)))) return piece;
        return typeof(object);
    }

    static SceneObject? TemplateOf(BaseViewArchetype look) => TypeTable.FindMember(look.GetType(), "Template")?.Get(look) as SceneObject;

    void FillArchetypeLookup()
    {
        foreach (var pair in ArchetypePairs)
        {
            var kind = pair.GameplayArchetype ?? throw new InvalidOperationException("Gameplay archetype is null in archetype pair");
            var look = pair.ViewArchetype ?? throw new InvalidOperationException("View archetype is null in archetype pair");
            if (!archetypeLookup.TryAdd(kind, look)) throw new InvalidOperationException($"Duplicate gameplay archetype defined for: {kind}");
        }
    }

    // Asked for every piece after each tick.
    TileColourIcon? FindColour(TileColour colour)
    {
        foreach (var entry in ColourIcons)
            if (entry.Colour == colour) return entry;
        return null;
    }
}

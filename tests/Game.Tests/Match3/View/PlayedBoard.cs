namespace Lumavale.Match3.View;

/// <summary>
/// A board of <see cref="TestBoard"/> with its real view, as a level shows it: each frame updates the views and reads the pointer, and the game runs. Cell (x, y)
/// lies at (x, -y) in the world.
/// </summary>
sealed class PlayedBoard : IDisposable
{
    readonly CancellationTokenSource level = new();
    readonly IDisposable frames;

    public PlayedBoard(params string[] rows) : this(0, rows) { }

    /// <param name="spawnedColours">So many colours come in at the top.</param>
    public PlayedBoard(int spawnedColours, params string[] rows) : this(view => TestBoard.Create(seed: 1, spawnedColours, view, [], rows)) { }

    public PlayedBoard(Func<IBoardView, BoardState> create, Action<ViewLibrary>? change = null) : this(CreateLibrary(), view =>
    {
        var board = create(view);
        // Without a goal the level would be won, and take no move.
        var goal = new CollectColourTiles_Goal { Targets = [new(TileColour.Orange, 1000)] };
        goal.OnLevelStart(board);
        return new(new() { TurnCount = 99 }, board, [goal]);
    }, change)
    { }

    /// <summary>A level of the game, with the game's own pictures.</summary>
    public PlayedBoard(Match3Level level) : this(Assets.Load<ViewLibrary>("match3/view-library"), view => new(level, view, seed: 1)) { }

    PlayedBoard(ViewLibrary library, Func<IBoardView, BoardController> create, Action<ViewLibrary>? change = null)
    {
        var view = new AnimatedBoardView(library.AnimationSettings);
        Library = library;
        Controller = create(view);
        change?.Invoke(library);
        Container = library.GetNewBoardContainer();
        UI = new(Controller, library, Container);
        view.SetBoardUI(UI);
        frames = FrameLoop.Each(FramePoint.Update, () =>
        {
            UI.UpdateViews();
            UI.GetUserInput();
        });
        Game = UI.RunGame(level.Token);
    }

    public BoardState Board => Controller.BoardState;

    public BoardController Controller { get; }

    public BoardUI UI { get; }

    public SceneObject Container { get; }

    public Task Game { get; }

    public ViewLibrary Library { get; }

    /// <summary>Nothing moves, neither on the board nor on the screen.</summary>
    public bool IsCalm => Board.AtRest && UI.AllViewsFinishedAnimating() && Board.AllTiles.All(tile => ViewOf(tile) is not { ActiveTween.IsActive: true });

    public Tile this[int x, int y] => Board.Tiles[x, y]!;

    public SceneObject_TileViewData ViewOf(Tile tile) => (SceneObject_TileViewData)UI.GetTileViewData(tile)!;

    public void Dispose()
    {
        level.Cancel();
        UI.DestroyBoard();
        Container.Destroy();
        frames.Dispose();
    }

    /// <summary>Plain looks for the kinds of the test boards, made without any file.</summary>
    public static ViewLibrary CreateLibrary()
    {
        var picture = Picture.Read(Convert.FromBase64String("iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg=="));
        return new()
        {
            ArchetypePairs =
            [
                new() { GameplayArchetype = TestBoard.ColourKind, ViewArchetype = new StandardColour_TileViewArchetype { IsSelectable = true } },
                new() { GameplayArchetype = TestBoard.BlockerKind, ViewArchetype = new Plain_TileViewArchetype() },
                new() { GameplayArchetype = TestBoard.PowerUpKind, ViewArchetype = new Plain_TileViewArchetype() },
                new() { GameplayArchetype = TestBoard.FloorKind, ViewArchetype = new Standard_CellViewArchetype { Center = picture, CenterAlt = picture } },
                new() { GameplayArchetype = TestBoard.Passage.CellArchetype, ViewArchetype = new SingleTile_CellViewArchetype() },
            ],
            ColourIcons = [.. Enum.GetValues<TileColour>().Select(colour => new TileColourIcon { Colour = colour, Icon = picture, ShadowIcon = picture })],
            ColourGemTemplate = CreateGem(),
            AnimationSettings = new() { LandDuration = .1f },
            WallView = new Sprite_WallView { WallSprite = picture },
        };
    }

    sealed class Plain_TileViewArchetype : Sprite_TileViewArchetype<Tile, SpriteRenderer_TileViewData>
    {
        protected override Picture? GetSprite(Tile tile, SpriteRenderer_TileViewData tileView, BoardController boardController) => BoardUI.ViewLibrary.GetColourTileIcon(0);

        protected override Color GetColour(Tile tile, SpriteRenderer_TileViewData tileView, BoardController boardController) => Color.White;
    }

    static SceneObject CreateGem()
    {
        var gem = SceneObject.NewTemplate("Gem");
        var display = gem.Add<TileViewShadowHighlightDisplay>();
        display.NormalRenderer = gem.Add<Sprite>();
        display.HighlightRenderer = Glow("Highlight");
        display.SoftHighlightRenderer = Glow("Soft");
        display.OutlineRenderer = Glow("Outline");
        return gem;

        Sprite Glow(string name) => new SceneObject(name, gem) { ActiveSelf = false }.Add<Sprite>();
    }
}

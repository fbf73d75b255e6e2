namespace Lumavale.Match3.View;

/// <summary>
/// A level's board as the player sees and plays it. It keeps a view for each tile and cell, turns what the player does into moves, and runs the loop that
/// ticks the board. The level service makes one for each level, starts <see cref="RunGame"/>, and calls <see cref="UpdateViews"/> and
/// <see cref="GetUserInput"/> once a frame.
/// </summary>
public sealed partial class BoardUI
{
    readonly BoardController boardController;
    readonly bool allowMovesWhileCascading;

    public BoardUI(
        BoardController boardController, ViewLibrary viewLibrary, SceneObject boardContainer, IReadOnlyList<BaseFactory>? debugSwapTileFactories = null)
    {
        this.boardController = boardController;
        ViewLibrary = viewLibrary;
        BoardContainer = boardContainer;
        DebugSwapTileFactories = debugSwapTileFactories ?? [];
        match3AI = new(boardController, humanised: true);
        movePossible = new(Board.Moves.IsMovePossible);
        swapTarget = new(Board);
        allowMovesWhileCascading = Service.TryGet<IMatch3Service>()?.AllowMovesWhileCascading ?? true;
        flashGravityOccasionally = Board.Positioning.HasNonStandardGravityCells();

        foreach (var look in viewLibrary.AllTileViewArchetypes) look.MoveOn(boardContainer, this, boardController);
        foreach (var cell in Board.AllCells) CreateCellViewIfMissing(cell);
        foreach (var tile in Board.AllTiles) CreateTileViewIfMissing(tile);
        viewLibrary.WallView.OnBoardCreated(boardController, this);

        Board.Matches.TileMatched += OnTileMatch;
        Board.TileDamaged += OnTileDamaged;
        Board.CellDamaged += OnCellDamaged;
        Board.PositionDamaged += OnPositionDamaged;
        foreach (var target in boardController.Goals.SelectMany(goal => goal.GetTargets())) target.Counted += OnGoalCounted;
        boardController.OnSectionComplete += () => DisableInputWhilePanNextSection().Forget("A pan to the next section");
    }

    public ViewLibrary ViewLibrary { get; }

    /// <summary>The parent object of all views. One unit is one cell.</summary>
    public SceneObject BoardContainer { get; }

    /// <summary>Factories of the pieces that tools may put on the board.</summary>
    public IReadOnlyList<BaseFactory> DebugSwapTileFactories { get; }

    /// <summary>The goals on the screen; null while no screen shows any.</summary>
    public IGoalUI? GoalUI { get; private set; }

    public void SetGoalUI(IGoalUI? goalUI) => GoalUI = goalUI;

    // ---- Questions that other parts of the game answer; each time, all functions of a list are asked ----

    /// <summary>While any of these returns false, no hint comes.</summary>
    public List<Func<bool>> OnHintsEnabledPredicate { get; } = [];

    /// <summary>While any of these returns false, the board goes on, but doesn't wait for a move.</summary>
    public List<Func<bool>> OnAllowInputPredicate { get; } = [];

    /// <summary>While any of these returns false, an icon still flies to a goal. Nobody asks them.</summary>
    public List<Func<bool>> AllowGoalValidation { get; } = [];

    /// <summary>While any of these returns true, a press is a tap at once. An armed booster wants that.</summary>
    public List<Func<bool>> OnTileForceTap { get; } = [];

    /// <summary>While any of these returns true, a press and release is no tap.</summary>
    public List<Func<bool>> OnTileForceSwap { get; } = [];

    /// <summary>Handlers of a tap. When one returns true, it has used the tap up, and the board does not hear of it.</summary>
    public List<Func<BoardPosition, CancellationToken, Task<bool>>> OnTileTapPerformed { get; } = [];

    BoardState Board => boardController.BoardState;

    public static bool InvokeAnyTrue(List<Func<bool>> questions) => InvokeCheckAny(questions, true);

    public static bool InvokeAnyFalse(List<Func<bool>> questions) => InvokeCheckAny(questions, false);

    static bool InvokeCheckAny(List<Func<bool>> questions, bool answer)
    {
        bool found = false;
        for (int i = 0; i < questions.Count; i++) found |= questions[i]() == answer;
        return found;
    }
}

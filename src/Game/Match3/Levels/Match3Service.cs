using Lumavale.Match3.View;

namespace Lumavale.Match3;

/// <summary>
/// Plays one level at a time: makes its board and the views of it, runs them, notices when the round is over, and clears up. The board hangs below this
/// service's own object, at the origin of the world. The game's own service derives from this class.
/// </summary>
[Inject(typeof(Match3LevelService))]
public class Match3Service : Component, IServiceAsync, IMatch3Service
{
    /// <summary>Most seconds for which a round that looks finished may stay in motion.</summary>
    const float EndOfRoundMaxTime = 10;

    protected Match3LevelService levelService = null!;

    CancellationTokenSource gameCancel = new();

    /// <summary>The time since which the round looks finished; 0 when it doesn't.</summary>
    double endOfRoundTimer;

    public CoreMatch3Settings settings { get; set; } = null!;

    public ViewLibrary ViewLibrary
    {
        get => field ?? throw new InvalidOperationException("View library has not been set on Match3Service");
        private set;
    } = null!;

    [NotAuthored]
    public BoardController? BoardController { get; private set; }

    [NotAuthored]
    public BoardUI? BoardUI { get; private set; }

    [NotAuthored]
    public SceneObject? BoardContainer { get; private set; }

    /// <summary>For developers: true when the move search plays, with <see cref="AIStrategy"/>.</summary>
    public bool SimulateAIStrategy { get; set; }

    public AIMoveSearchType AIStrategy { get; set; }

    /// <summary>For developers: true when each move of the search waits for the space key.</summary>
    public bool AIWaitForSpaceKeyDown { get; set; }

    public virtual bool AllowMovesWhileCascading => false;

    /// <summary>For developers: true when the next move wins the level.</summary>
    [NotAuthored]
    public bool AutoWin { get; set; }

    /// <summary>The share of moves that is added in coming levels; negative to take moves away.</summary>
    [NotAuthored]
    public float LevelDifficultyModifier { get; set; }

    /// <summary>True once the end of the round has been dealt with.</summary>
    [NotAuthored]
    public bool LevelCompleted { get; set; }

    public bool LevelActive { get; private set; }

    /// <summary>A new id for each game of a level.</summary>
    public string SessionID { get; private set; } = "";

    [NotAuthored]
    public int TurnsTaken { get; set; }

    public int CurrentLevelShuffles { get; private set; }

    /// <summary>Completes when the new board has slid in; null at other times.</summary>
    public TaskCompletionSource? BoardSlideInTaskSource { get; private set; }

    /// <summary>True when the player sees all goals as complete.</summary>
    public bool AllGoalsDisplayingComplete => BoardUI?.GoalUI?.AllGoalsShownCompleted == true;

    Match3AssetLoader AssetLoader => settings?.Match3AssetLoader ?? throw new InvalidOperationException("No asset loader has been assigned!");

    public virtual async Task InitEssentials()
    {
        var loader = AssetLoader;
        settings.SetAsInstance();
        loader.Initialize();
        var library = await loader.LoadAsset<ViewLibrary>(loader.ViewLibraryAssetID, permanent: true)
            ?? throw new InvalidOperationException("View library has not been set");
        library.Validate();
        ViewLibrary = library;
    }

    public virtual Task InitFinal() => Task.CompletedTask;

    // ---- One level ----

    /// <summary>Starts the level that the level service holds. Does nothing while one is played.</summary>
    public virtual void PlayLevel(bool recordLevel = false)
    {
        if (LevelActive) return;
        LevelActive = true;
        if (BoardUI == null) CreateLevelBoard(recordLevel);
        TurnsTaken = 0;
        CurrentLevelShuffles = 0;
        endOfRoundTimer = 0;
        var board = BoardController ?? throw new InvalidOperationException("Board controller is null!");
        board.BoardState.Moves.Shuffle -= OnShuffle;
        board.BoardState.Moves.Shuffle += OnShuffle;
        gameCancel = new();
        BoardUI!.RunGame(gameCancel.Token).Forget("The game on the board");
        SessionID = Guid.NewGuid().ToString();
        EventManager.Fire(this, new LevelStartedEvent(IsNewLevel: true));
    }

    public virtual void CreateLevelBoard(bool recordLevel = false)
    {
        var level = levelService?.CurrentLevel ?? throw new InvalidOperationException("No level has been loaded via level service");
        if (BoardContainer.Exists()) BoardContainer.Destroy();
        LevelCompleted = false;
        var view = new AnimatedBoardView(ViewLibrary.AnimationSettings);
        BoardController = new(level, view, unchecked((uint)levelService.LevelSeed), LevelDifficultyModifier);
        if (recordLevel) BoardController.EnableRecording(true);
        BoardContainer = ViewLibrary.GetNewBoardContainer();
        BoardContainer.SetParent(Object, keepWorldPose: false);
        BoardUI = new(BoardController, ViewLibrary, BoardContainer);
        ApplyAI();
        view.SetBoardUI(BoardUI);
        EventManager.Fire(this, new Match3BoardCreated());
        EventManager.Fire(this, new LevelBoardCreatedEvent());
        SlideIn(BoardContainer.Get<TweenAnimator>());
    }

    /// <summary>Called once a frame while a level is played. Tells the game when the round should end.</summary>
    public void CheckGameComplete()
    {
        if (BoardController is not { } board || BoardUI == null) return;
        if (LevelCompleted || board.Level.TurnCount < 1) return; // a level that gives no move is never over
        bool atRest = board.BoardState.HasSettled;
        bool looksFinished = AllGoalsDisplayingComplete || board.TurnsRemaining < 1;
        if (!looksFinished) endOfRoundTimer = 0;
        else if (endOfRoundTimer == 0) endOfRoundTimer = Time.Now;

        bool isOver = board.GameState != Match3GameState.InProgress;
        bool hasWaitedEnough = atRest || Time.Now - endOfRoundTimer > EndOfRoundMaxTime;
        if (!isOver && !(looksFinished && hasWaitedEnough)) return;
        if (!atRest) EngineLog.Warning($"Force ending game while in flux! ({levelService?.CurrentLevelIndex}) {board.BoardState.DescribeMotion()}");
        string reason = isOver ? "Game state is no longer in progress" : "Goals are displaying as complete and board is at rest";
        EngineLog.Info("Completing game because: " + reason);
        EventManager.Fire(this, new Match3GameShouldEndEvent());
    }

    /// <summary>Ends the level and clears up. Returns the level that was played.</summary>
    public virtual async Task<Match3Level?> EndLevel()
    {
        gameCancel.Cancel();
        EventManager.Fire(this, new LevelEndedEvent(LevelCompleted, LevelActive));
        var level = levelService?.CurrentLevel;
        levelService?.UnloadLevel();
        LevelActive = false;
        AssetLoader.UnloadAllAssets();
        BoardController?.EndGame();
        BoardController = null;
        if (BoardContainer.Exists())
        {
            BoardUI?.DestroyBoard();
            BoardUI = null;
            BoardContainer.Destroy();
            BoardContainer = null;
            EventManager.Fire(this, new LevelBoardDestroyedEvent());
        }
        await Wait.Frames(2); // what still waits for the board gives up meanwhile
        return level;
    }

    /// <summary>Sets the display to which collected pieces fly, and where they are counted.</summary>
    public void SetGoalUI(IGoalUI goalUI) => (BoardUI ?? throw new InvalidOperationException("BoardUI is null")).SetGoalUI(goalUI);

    /// <summary>Lets the game play itself, or stops that.</summary>
    public void ToggleAI(bool enabled, AIMoveSearchType searchType)
    {
        SimulateAIStrategy = enabled;
        AIStrategy = searchType;
        ApplyAI();
    }

    protected override void OnUpdate()
    {
        if (BoardController == null) return;
        BoardUI?.UpdateViews();
        BoardUI?.GetUserInput();
    }

    void ApplyAI()
    {
        if (BoardUI == null) return;
        BoardUI.AISimulateStrategy = SimulateAIStrategy ? AIStrategy : null;
        BoardUI.AIWaitForSpaceKeyDown = AIWaitForSpaceKeyDown;
    }

    void SlideIn(TweenAnimator? animator)
    {
        BoardSlideInTaskSource?.TrySetResult();
        BoardSlideInTaskSource = new();
        animator?.Play();
        if (animator is not { IsAnimating: true })
        {
            Arrive();
            return;
        }
        animator.Tween.Tween.OnComplete += Arrive;

        void Arrive()
        {
            if (animator != null) animator.Tween.Tween.OnComplete -= Arrive;
            // The tween also ends when the board is removed while it slides in; no level begins then.
            if (animator is null or { Object.IsActive: true }) EventManager.Fire(this, new Match3BoardSlideInComplete());
            BoardSlideInTaskSource?.TrySetResult();
            BoardSlideInTaskSource = null;
        }
    }

    void OnShuffle()
    {
        CurrentLevelShuffles++;
        EventManager.Fire("BoardShuffle", this);
    }
}

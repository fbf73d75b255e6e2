using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale.Screens.Level;

/// <summary>The screen around the board: the moves that are left, the goals, Tilda, the boosters, the switches and the way out.</summary>
public sealed class PNL_Match3 : PNL_BaseMatch3Panel, ILevelScreen
{
    /// <summary>From so many moves on the player is warned.</summary>
    const int FewTurns = 5;

    static readonly int counted = Animator.Hash("Counted"), few = Animator.Hash("Few"), impact = Animator.Hash("OnImpact");

    BoardController? board;
    int shownTurns = -1;

    public required TextLabel TurnsRemaining { get; set; }

    [NeedsAnimator(Parameters = ["Counted", "Few", "OnImpact"])]
    public required Animator TurnsAnimator { get; set; }

    public required ParticleSystem ExtraMovesFlyoutParticle { get; set; }

    public required UIGoalList GoalList { get; set; }

    /// <summary>For <see cref="GoalSmallThreshold"/> targets and more.</summary>
    public required UIGoalList GoalListSmall { get; set; }

    public int GoalSmallThreshold { get; set; } = 3;

    /// <summary>Plays the moment the last goal is met, while the board still moves.</summary>
    public required ParticleSystem GoalsMetParticles { get; set; }

    public required UILocLabelBase LevelLabel { get; set; }

    public required QVMatch3Character Mascot { get; set; }

    public UIMatch3Callout? Callout { get; set; }

    /// <summary>A hammer that is used comes from here.</summary>
    public required UI_M3_Play_BoosterBtn HammerBtn { get; set; }

    /// <summary>The way out and the switches; they take no touch once the level is won.</summary>
    public required UIGroup SettingsButtonCanvasGroup { get; set; }

    /// <summary>Opened by the settings button.</summary>
    public required SceneObject Switches { get; set; }

    public required UILocLabelBase ControlSchemeLabel { get; set; }

    public required UIImage ControlSchemeIcon { get; set; }

    public required Picture SwipeIcon, TapIcon;

    /// <summary>Lies over everything while the level gives its bonus.</summary>
    public required SceneObject SkipButton { get; set; }

    /// <summary>Events put the points that fly off the board here.</summary>
    public required SceneObject CascadePointsContainer { get; set; }

    /// <summary>For developers; off until they ask for it.</summary>
    public required SceneObject StressTestObj { get; set; }

    public static PNL_Match3 Instance => UIPanelService.GetPanel<PNL_Match3>(Match3PanelIDs.MainPanel);

    public SceneObject TurnsRemainingTransform => TurnsRemaining.Object;

    /// <summary>The work of the hub's state, if it is in one that takes its time; else completed.</summary>
    public static Task WaitForEnterMainMenu() =>
        GameFSM.FSM.CurrentState is StateMachine { CurrentState: AsyncState state } ? state.OnEnterAsyncTask : Task.CompletedTask;

    /// <summary>For a time in which only the board matters: anywhere but in its own place the screen doesn't react to touch.</summary>
    public void ChangePanelRenderOrder(int newRenderOrder)
    {
        Object.GetAbove<UICanvas>()!.Order = newRenderOrder;
        Object.Get<UIGroup>()!.BlocksPointers = newRenderOrder == SortingOrder;
    }

    public void ResetPanelRenderOrder() => ChangePanelRenderOrder(SortingOrder);

    public void RefreshBoostersCount()
    {
        foreach (var button in Object.GetAllBelow<UI_M3_Play_BoosterBtn>()) button.RefreshActivesAndCount();
    }

    public void SetSkipButtonActive(bool isActive) => SkipButton.SetActive(isActive);

    /// <summary>Bought moves have arrived.</summary>
    public void PlayTurnCountImpact()
    {
        TurnsAnimator.SetTrigger(impact);
        ExtraMovesFlyoutParticle.Play();
    }

    /// <summary>Before the first move nothing is at stake, and nobody is asked.</summary>
    public void UI_Exit()
    {
        if (FSM_Match3.FSM.IsInState(Match3States.PlayLevel))
            FSM_Match3.FSM.ChangeState(Match3.FirstMoveMade ? Match3States.CheckExitLevel : Match3States.Match3Pregame);
    }

    public void UI_TapToSkip() => Match3.SkipEOR();

    /// <summary>It lasts for this level.</summary>
    public void UI_ToggleMatch3ControlScheme()
    {
        if (Match3.BoardUI is not { } view) return;
        view.ControlScheme = view.ControlScheme == ControlScheme.Swipe ? ControlScheme.Tap : ControlScheme.Swipe;
        EventManager.Fire(this, new Match3ControlSchemeChangedEvent());
        ShowControlScheme();
    }

    /// <summary>For developers.</summary>
    public void UI_WinLevel()
    {
        foreach (var goal in board?.Goals ?? []) goal.InstantlyCompleteGoal();
    }

    /// <summary>For developers.</summary>
    public void UI_LoseLevel()
    {
        board?.SetRemainingTurns(0);
        board?.UpdateBoard();
    }

    public void ToggleStressTester(bool isActive) => StressTestObj.SetActive(isActive);

    protected override void OnInit()
    {
        EventManager.Listen<LevelStartedEvent>(ShowLevel);
        EventManager.Listen<LevelBoardDestroyedEvent>(() => board = null);
        EventManager.Listen<EORStartedEvent>(() => SetSkipButtonActive(true));
        EventManager.Listen<EOREndedEvent>(() => SetSkipButtonActive(false));
        EventManager.Listen<GoalCounterCompletedEvent>(OnGoalMet);
        EventManager.Listen<BoardAtRestEvent>(OnBoardAtRest);
        Callout?.Init();
        ShowLevel();
    }

    protected override void OnTurnOn()
    {
        base.OnTurnOn();
        LevelLabel.Set(CurrentLevelTitle);
        Callout?.ResetCallout();
        Mascot.Begin();
        ResetPanelRenderOrder();
        UIPanelService.ReadAhead(UIPanelTags.Match3, static () => FSM_Match3.FSM.IsInState(Match3States.PlayLevel) && Match3.BoardController is { BoardState.AtRest: true })
            .Forget(nameof(UIPanelService.ReadAhead));
    }

    protected override void OnUpdate() => UpdateUI();

    /// <summary>Shows the moves that are left.</summary>
    public void UpdateUI()
    {
        if (board == null || board.TurnsRemaining == shownTurns) return;
        (var before, shownTurns) = (shownTurns, board.TurnsRemaining);
        TurnsRemaining.Text = shownTurns == int.MaxValue ? "∞" : $"{Math.Max(0, shownTurns)}";
        bool isFew = shownTurns <= FewTurns && !board.AllGoalsComplete;
        TurnsAnimator.SetBool(few, isFew);
        if (shownTurns >= before) return;
        TurnsAnimator.SetTrigger(counted);
        if (isFew) EventManager.Fire(this, new FewMovesLeftEvent(shownTurns));
    }

    void ShowLevel()
    {
        SetSkipButtonActive(false);
        SettingsButtonCanvasGroup.BlocksPointers = true;
        (var before, board, shownTurns) = (board, Match3.BoardController, -1);
        if (board == null) return;
        // A level that goes on keeps its icons: what is on its way to them has yet to be counted there.
        if (board != before) ShowGoals(board);
        ShowControlScheme();
        UpdateUI();
    }

    void ShowGoals(BoardController board)
    {
        bool isSmall = board.Goals.Sum(goal => goal.GetTargets().Count()) >= GoalSmallThreshold;
        GoalList.Object.SetActive(!isSmall);
        GoalListSmall.Object.SetActive(isSmall);
        var list = isSmall ? GoalListSmall : GoalList;
        list.BindGoals(board, Match3.ViewLibrary);
        Match3.SetGoalUI(list);
    }

    void ShowControlScheme()
    {
        bool isTap = Match3.BoardUI?.ControlScheme == ControlScheme.Tap;
        ControlSchemeLabel.Set(isTap ? "Level_ControlTap" : "Level_ControlSwipe");
        ControlSchemeIcon.Picture = isTap ? TapIcon : SwipeIcon;
    }

    void OnGoalMet()
    {
        if (!IsOn || !Match3.AllGoalsDisplayingComplete) return;
        SettingsButtonCanvasGroup.BlocksPointers = false;
        Switches.SetActive(false);
        GoalsMetParticles.Play();
        Mascot.Win();
    }

    void OnBoardAtRest()
    {
        if (IsOn && board is { BoardState.EORActive: false, AllGoalsComplete: false, TurnsRemaining: > 0 } && Callout?.ComboAchieved(board.CurrentCombo) == true) Mascot.Cheer();
    }
}

using Lumavale.LevelFlow;
using Lumavale.Match3;
using Lumavale.Match3.View;

namespace Lumavale.Screens.Level;

/// <summary>The screen around the board: the moves that are left, the goals, Tilda, the boosters, the switches and the way out.</summary>
public sealed class PNL_Match3 : PNL_BaseMatch3Panel, ILevelScreen
{
    /// <summary>Number of remaining moves at which the warning begins.</summary>
    const int FewTurns = 5;

    static readonly int countedId = Animator.Hash("Counted"), fewId = Animator.Hash("Few"), impactId = Animator.Hash("OnImpact");

    BoardController? board;
    int shownTurns = -1;

    public required TextLabel TurnsRemaining { get; set; }

    [NeedsAnimator(Parameters = ["Counted", "Few", "OnImpact"])]
    public required Animator TurnsAnimator { get; set; }

    public required ParticleSystem ExtraMovesFlyoutParticle { get; set; }

    public required UIGoalList GoalList { get; set; }

    /// <summary>Used when the goals have at least <see cref="GoalSmallThreshold"/> targets.</summary>
    public required UIGoalList GoalListSmall { get; set; }

    public int GoalSmallThreshold { get; set; } = 3;

    /// <summary>Plays as soon as the last goal is met, while pieces may still be falling.</summary>
    public required ParticleSystem GoalsMetParticles { get; set; }

    public required UILocLabelBase LevelLabel { get; set; }

    public required QVMatch3Character Mascot { get; set; }

    public UIMatch3Callout? Callout { get; set; }

    /// <summary>The hammer flies from here to the cell that it hits.</summary>
    public required UI_M3_Play_BoosterBtn HammerBtn { get; set; }

    /// <summary>The exit button and the settings. They ignore touches once the level is won.</summary>
    public required UIGroup SettingsButtonCanvasGroup { get; set; }

    /// <summary>The settings, which the settings button opens.</summary>
    public required SceneObject Switches { get; set; }

    public required UILocLabelBase ControlSchemeLabel { get; set; }

    public required UIImage ControlSchemeIcon { get; set; }

    public required Picture SwipeIcon, TapIcon;

    /// <summary>Covers the screen while the moves that are left turn into a bonus.</summary>
    public required SceneObject SkipButton { get; set; }

    /// <summary>Parent of the points that an event lets fly off the board.</summary>
    public required SceneObject CascadePointsContainer { get; set; }

    /// <summary>For developers. It is switched off until they switch it on.</summary>
    public required SceneObject StressTestObj { get; set; }

    public static PNL_Match3 Instance => UIPanelService.GetPanel<PNL_Match3>(Match3PanelIDs.MainPanel);

    public SceneObject TurnsRemainingTransform => TurnsRemaining.Object;

    /// <summary>Completes when the hub has finished entering its present state.</summary>
    public static Task WaitForEnterMainMenu() =>
        GameFSM.FSM.CurrentState is StateMachine { CurrentState: AsyncState state } ? state.OnEnterAsyncTask : Task.CompletedTask;

    /// <summary>Changes the drawing order of the screen. With any other than its own order, the screen ignores touches.</summary>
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

    /// <summary>Shows that bought moves have arrived.</summary>
    public void PlayTurnCountImpact()
    {
        TurnsAnimator.SetTrigger(impactId);
        ExtraMovesFlyoutParticle.Play();
    }

    /// <summary>Leaves the level. Before the first move nothing can be lost, so the player isn't asked.</summary>
    public void UI_Exit()
    {
        if (FSM_Match3.FSM.IsInState(Match3States.PlayLevel))
            FSM_Match3.FSM.ChangeState(Match3.FirstMoveMade ? Match3States.CheckExitLevel : Match3States.Match3Pregame);
    }

    public void UI_TapToSkip() => Match3.SkipEOR();

    /// <summary>Switches between swiping and tapping, for this level only.</summary>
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
        UIPanelService.ReadAhead(UIPanelTags.Match3, IsIdle).Forget(nameof(UIPanelService.ReadAhead));

        static bool IsIdle() => FSM_Match3.FSM.IsInState(Match3States.PlayLevel) && Match3.BoardController is { BoardState.AtRest: true };
    }

    protected override void OnUpdate() => UpdateUI();

    /// <summary>Shows the number of remaining moves.</summary>
    public void UpdateUI()
    {
        if (board == null || board.TurnsRemaining == shownTurns) return;
        int before = shownTurns;
        shownTurns = board.TurnsRemaining;
        TurnsRemaining.Text = shownTurns == int.MaxValue ? "∞" : $"{Math.Max(0, shownTurns)}";
        bool isFew = shownTurns <= FewTurns && !board.AllGoalsComplete;
        TurnsAnimator.SetBool(fewId, isFew);
        if (shownTurns >= before) return;
        TurnsAnimator.SetTrigger(countedId);
        if (isFew) EventManager.Fire(this, new FewMovesLeftEvent(shownTurns));
    }

    void ShowLevel()
    {
        SetSkipButtonActive(false);
        SettingsButtonCanvasGroup.BlocksPointers = true;
        var before = board;
        board = Match3.BoardController;
        shownTurns = -1;
        if (board == null) return;
        // A level that is continued keeps its icons, because pieces that are still flying to them must be counted there.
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
        if (!IsOn || board is not { BoardState.EORActive: false, AllGoalsComplete: false, TurnsRemaining: > 0 }) return;
        if (Callout?.ComboAchieved(board.CurrentCombo) == true) Mascot.Cheer();
    }
}

using Lumavale.LevelFlow;
using Lumavale.Match3;

namespace Lumavale.Screens.Level;

/// <summary>The screen around the board: the moves that are left, the goals, and the boosters that the player can take into the hand.</summary>
public sealed class PNL_Match3 : UIPanel
{
    const int OrderBehindBoard = -28;

    /// <summary>From so many moves on the player is warned.</summary>
    const int FewTurns = 5;

    static readonly int counted = Animator.Hash("Counted"), few = Animator.Hash("Few");

    BoardController? board;
    int shownTurns = -1;

    public required TextLabel TurnsRemaining { get; set; }

    [NeedsAnimator(Parameters = ["Counted", "Few"])]
    public required Animator TurnsAnimator { get; set; }

    public required UIGoalList GoalList { get; set; }

    /// <summary>A hammer that is used comes from here.</summary>
    public required UI_M3_Play_BoosterBtn HammerBtn { get; set; }

    /// <summary>Lies over everything while the level gives its bonus.</summary>
    public required SceneObject SkipButton { get; set; }

    /// <summary>While only the board matters, the screen lies behind it and doesn't react to touch.</summary>
    [NotAuthored]
    public bool IsBehindBoard
    {
        set
        {
            Object.GetAbove<UICanvas>()!.Order = value ? OrderBehindBoard : SortingOrder;
            Object.Get<UIGroup>()!.BlocksPointers = !value;
        }
    }

    protected override void OnInit()
    {
        EventManager.Listen<LevelStartedEvent>(ShowLevel);
        EventManager.Listen<EORStartedEvent>(() => SkipButton.SetActive(true));
        EventManager.Listen<EOREndedEvent>(() => SkipButton.SetActive(false));
        ShowLevel();
    }

    public void UI_TapToSkip() => Service.Get<GameSpecificMatch3Service>().SkipEOR();

    void ShowLevel()
    {
        SkipButton.SetActive(false);
        if (Service.Get<Match3Service>() is not { BoardController: { } controller } match3) return;
        if (board != controller) controller.OnTick += ShowTurns;
        board = controller;
        GoalList.BindGoals(board, match3.ViewLibrary);
        match3.SetGoalUI(GoalList);
        ShowTurns();
    }

    void ShowTurns()
    {
        if (board == null || board.TurnsRemaining == shownTurns) return;
        (var before, shownTurns) = (shownTurns, board.TurnsRemaining);
        TurnsRemaining.Text = shownTurns == int.MaxValue ? "∞" : $"{Math.Max(0, shownTurns)}";
        TurnsAnimator.SetBool(few, shownTurns <= FewTurns);
        if (shownTurns < before) TurnsAnimator.SetTrigger(counted);
        if (shownTurns == FewTurns && before > FewTurns) EventManager.Fire(this, new FewMovesLeftEvent());
    }
}
